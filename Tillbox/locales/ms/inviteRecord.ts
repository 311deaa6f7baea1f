/*
 * Malay invitation texts. The Chinese keys are looked up as written, so they stay untranslated.
 */
import type { Messages } from '../messages'

export default {
  我的邀请人: 'Penjemput saya',
  已绑定: 'Dipautkan',
  全部邀请: 'Semua jemputan',
  当前邀请新人: 'Jemputan baharu',
  没有更多了: 'Tiada lagi',
  暂无邀请记录: 'Tiada rekod jemputan',
  累计邀请好友: 'Jumlah rakan dijemput',
} satisfies Messages['inviteRecord']
