/*
 * Gives the Spanish texts for the keys that the English file defines.
 */
import type { Messages } from './messages'

/**
 * `satisfies` reports both a missing key and one that English doesn't have.
 */
export default {
  LJSX: 'Suelta para actualizar',
  JZZ: 'Cargando',
  SXCG: 'Actualizado correctamente',
  copy: 'Copiado',
  copyFailed: 'No se pudo copiar',
} satisfies Messages
