/**
 * English texts of the invitation pages. Their keys define `Messages`, which the other tables must
 * satisfy.
 */
export default {
  邀请: 'Invitation',
  受邀用户: 'Invited Users',
  奖励: 'Rewards',
  合伙人: 'Partners',
  copy: 'Copy successful',
  copyFailed: 'Copy failed',
  释放立即刷新: 'Release to refresh immediately',
  加载中: 'Loading',
  刷新成功: 'Refresh successful',
  '网络异常，请稍后重试': 'Network error, please try again later',
  重新加载: 'Reload',
}
