/*
 * Gives the Malay texts for the keys that the English file defines.
 */
import type { Messages } from './messages'

/**
 * The check covers keys and value types only, so the space at the end of 'Memuatkan ' is kept by
 * nothing but care.
 */
export default {
  LJSX: 'Lepaskan untuk memuat semula',
  JZZ: 'Memuatkan ',
  SXCG: 'Berjaya dimuat semula',
  copy: 'Berjaya disalin',
  copyFailed: 'Gagal menyalin',
} satisfies Messages
