/*
 * Holds the Chinese texts, several of which equal their own keys.
 */
import type { Messages } from './messages'

export default {
  LJSX: '釋放立即刷新',
  JZZ: '加載中',
  SXCG: '刷新成功',
  Copied: '複製成功',
  '活动通知：': '活动通知：',
  攻略: '攻略',
  分享: '分享',
  日榜: '日榜',
  周榜: '周榜',
  月榜: '月榜',
  總榜: '總榜',
} satisfies Messages
