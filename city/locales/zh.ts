/*
 * Holds the Chinese texts for refreshing and copying, checked against `Messages`.
 */
import type { Messages } from './messages'

export default {
  LJSX: '釋放立即刷新',
  JZZ: '加載中',
  SXCG: '刷新成功',
  copy: '複製成功',
  copyFailed: '複製失敗',
} satisfies Messages
