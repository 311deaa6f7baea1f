/*
 * Chinese texts of the invitation pages, which serve both `zh` and `zh-TW`.
 */
import type { Messages } from './messages'

export default {
  邀请: '邀請',
  受邀用户: '受邀用戶',
  奖励: '獎勵',
  合伙人: '合夥人',
  copy: '複製成功',
  copyFailed: '複製失敗',
  释放立即刷新: '釋放立即刷新',
  加载中: '加載中',
  刷新成功: '刷新成功',
  '网络异常，请稍后重试': '网络异常，请稍后重试',
  重新加载: '重新加载',
} satisfies Messages
