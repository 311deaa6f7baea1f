/*
 * Malay texts by key, checked against the shape of the English texts and loaded by a dynamic
 * import.
 */
import type { Messages } from './messages'

export default {
  LJSX: 'Lepaskan untuk segar sekarang',
  JZZ: 'Memuatkan',
  SXCG: 'Berjaya disegar',
  Copied: 'Berjaya disalin',
  DLGQ: 'Log masuk anda telah tamat tempoh',
  taking: {
    HD: 'Kembali ke pasaran',
  },
  '网络异常，请稍后重试': 'Jaringan tidak dapat dijangkau, sila cuba lagi nanti',
  重新加载: 'Muat Ulang',
} satisfies Messages
