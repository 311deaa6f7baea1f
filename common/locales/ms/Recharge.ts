/*
 * Malay texts about deposits: wallet, network and amount, then the payment result and a link to
 * the order.
 */
import type { CommonMessages } from '../messages'

/**
 * The spaces around `{num}` and `{token}` are part of the text: 10 and USDT read as "10 USDT".
 */
export default {
  Recharge: 'Deposit',
  RechargeWallet: 'Dompet deposit',
  BRIXBalance: 'Baki',
  Main: 'Rangkaian utama',
  RechargeAmount: 'Jumlah deposit',
  LowAmount: 'Deposit minimum ialah {num} {token}',
  payResult: 'Keputusan pembayaran',
  paySuccess: 'Permintaan pembayaran berjaya dihantar.',
  wait: 'Menunggu pengesahan blok.',
  tip: 'Anda boleh melihat butiran di halaman pesanan.',
  seeOrder: 'Lihat pesanan',
  know: 'Faham',
  CZTI: 'Semasa membuat deposit, pastikan had penggunaan yang anda benarkan mencukupi. Jika tidak, deposit akan gagal.',
} satisfies CommonMessages['Recharge']
