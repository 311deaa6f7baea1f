import type { Messages } from './messages'

export default {
  LJSX: 'Lepaskan segar segar',
  JZZ: 'Memuatkan ',
  SXCG: 'Segar semula berjaya',
  copy: 'Salin berjaya',
  City专属: 'City eksklusif',
  Picker: {
    QX: 'Batalkan',
  },
  redEnvelope: {
    XZDB: 'Pilih Token',
  },
} satisfies Messages
