/*
 * The keys are in simplified characters, the texts in traditional ones.
 */
import type { Messages } from '../messages'

export default {
  我的邀请人: '我的邀請人',
  已绑定: '已綁定',
  全部邀请: '全部邀請',
  当前邀请新人: '當前邀請新人',
  没有更多了: '沒有更多了',
  暂无邀请记录: '暫無邀請記錄',
  累计邀请好友: '累計邀請好友',
} satisfies Messages['inviteRecord']
