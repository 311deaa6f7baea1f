/*
 * Malay texts for the exchange history and its orders. DH speaks of a swap across chains where the
 * English text says "Bridge".
 */
import type { Messages } from '../messages'

export default {
  DH: 'Tukar rentas rantaian',
  DHLS: 'Rekod pertukaran',
  DDZT: 'Status pesanan',
  JXZ: 'Sedang diproses',
  YWC: 'Selesai',
  SB: 'Gagal',
  MC: 'Dari',
  MR: 'Ke',
  JYSJ: 'Masa transaksi',
  DDLX: 'Jenis pesanan',
  CJSJ: 'Masa dibuat',
  FKDZ: 'Alamat pembayar',
  JYHX: 'Hash transaksi',
  COPY: 'Salin',
  WL: 'Rangkaian',
  KGF: 'Yuran pelombong',
} satisfies Messages['exchangeRecord']
