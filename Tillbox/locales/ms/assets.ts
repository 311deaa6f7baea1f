/*
 * Malay texts for the assets. WD ends in a space, which keeps the symbol that follows apart.
 */
import type { Messages } from '../messages'

export default {
  ZNZCGZ: 'Nilai aset dalam apl',
  ZCFB: 'Pecahan aset',
  ZXDB: 'Pilih token',
  // A token symbol follows: "Aset BRIX".
  WD: 'Aset ',
  DJBH: 'Jumlah dibekukan termasuk',
  CYBRIX: 'Perolehan daripada Jana BRIX',
  AND: 'dan',
  HBJL: 'Perolehan daripada angpau berantai',
  ZNZC: 'Aset dalam apl',
} satisfies Messages['assets']
