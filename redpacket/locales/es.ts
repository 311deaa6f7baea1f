import type { Messages } from './messages'

export default {
  LJSX: 'Liberar para refrescarse inmediatamente',
  JZZ: 'En carga ',
  SXCG: 'Actualización exitosa',
  copy: 'Copia exitosa',
  City专属: 'City exclusive',
  Picker: {
    QX: 'Cancelar',
  },
  redEnvelope: {
    XZDB: 'Seleccionar tokens',
  },
} satisfies Messages
