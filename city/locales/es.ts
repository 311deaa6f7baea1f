import type { Messages } from './messages'

export default {
  XLSX: 'Desliza para actualizar',
  LJSX: 'Suelta para actualizar',
  JZZ: 'Cargando',
  SXCG: 'Actualizado correctamente',
  copy: 'Copiado',
  copyFailed: 'No se pudo copiar',
} satisfies Messages
