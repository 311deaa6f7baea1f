/*
 * Spanish invitation texts. The Chinese keys are looked up as written, so they stay untranslated.
 */
import type { Messages } from '../messages'

export default {
  我的邀请人: 'Quién me invitó',
  已绑定: 'Vinculado',
  全部邀请: 'Todos',
  当前邀请新人: 'Usuarios nuevos',
  没有更多了: 'No hay más',
  暂无邀请记录: 'Aún no hay invitados',
  累计邀请好友: 'Amigos invitados',
} satisfies Messages['inviteRecord']
