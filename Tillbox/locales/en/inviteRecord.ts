/**
 * English invitation texts; the Chinese keys are identifiers, not display text.
 */
export default {
  我的邀请人: 'My inviter',
  已绑定: 'Bound',
  全部邀请: 'All invitations',
  当前邀请新人: 'New invitees',
  没有更多了: 'No more',
  暂无邀请记录: 'No invitation records',
  累计邀请好友: 'Total friends invited',
}
