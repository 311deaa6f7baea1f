/*
 * Traditional Chinese texts; the keys in simplified Chinese must stay unchanged.
 */
import type { Messages } from './messages'

export default {
  LJSX: '釋放立即刷新',
  JZZ: '加載中',
  SXCG: '刷新成功',
  Copied: '複製成功',
  DLGQ: '登錄已過期',
  taking: {
    HD: '回到市場',
  },
  '网络异常，请稍后重试': '網絡異常，請稍後重試',
  重新加载: '重新加載',
} satisfies Messages
