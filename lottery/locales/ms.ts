/*
 * Holds the Malay texts under the English keys, which are checked when compiling, not at run time.
 */
import type { Messages } from './messages'

export default {
  LJSX: 'Lepaskan untuk segar sekarang',
  JZZ: 'Memuatkan',
  SXCG: 'Berjaya disegar',
  Copied: 'Berjaya disalin',
  '活动通知：': 'Notis:',
  攻略: 'Panduan',
  分享: 'Kongsi',
  日榜: 'Harian',
  周榜: 'Mingguan',
  月榜: 'Bulanan',
  總榜: 'Keseluruhan',
} satisfies Messages
