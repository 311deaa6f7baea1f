/*
 * Spanish texts for the assets, checked against the English keys.
 */
import type { Messages } from '../messages'

/**
 * WD ends in a space to keep the symbol apart from the word.
 */
export default {
  ZNZCGZ: 'Valor estimado de la cuenta',
  ZCFB: 'Distribución de activos',
  ZXDB: 'Elige un token',
  // A token symbol follows: "Mis BRIX".
  WD: 'Mis ',
  DJBH: 'La cantidad congelada incluye',
  CYBRIX: 'Ganancias de inversiones en BRIX',
  AND: 'y',
  HBJL: 'Ganancias de la cadena de sobres rojos',
  ZNZC: 'Activos de la cuenta',
} satisfies Messages['assets']
