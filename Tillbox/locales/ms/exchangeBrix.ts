/*
 * Malay texts for an exchange. With {data} as 10, ZXDH reads "Pertukaran minimum ialah 10"; ZXDHL
 * is the label without a value.
 */
import type { Messages } from '../messages'

export default {
  ZXDH: 'Pertukaran minimum ialah {data}',
  YEBZ: 'Baki tidak mencukupi',
  DH: 'Sahkan',
  MC: 'Dari',
  YE: 'Baki:',
  MAX: 'Maks',
  BUY: 'Ke',
  CKJZ: 'Nilai rujukan',
  DHBL: 'Kadar pertukaran',
  ZXDHL: 'Pertukaran minimum',
  JYJG: 'Keputusan transaksi',
  DDYTJ: 'Pesanan sedang dibuat',
  ZZDD: 'Menunggu pengesahan blok',
  NKY: 'Anda boleh melihat butiran di halaman pesanan',
  QHQB: 'Tukar dompet',
} satisfies Messages['exchangeBrix']
