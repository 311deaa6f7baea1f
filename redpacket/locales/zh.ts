import type { Messages } from './messages'

export default {
  LJSX: '釋放立即刷新',
  JZZ: '加載中...',
  SXCG: '刷新成功',
  copy: '複製成功',
  City专属: 'City專屬',
  Picker: {
    QX: '取消',
  },
  redEnvelope: {
    XZDB: '選擇代幣',
  },
} satisfies Messages
