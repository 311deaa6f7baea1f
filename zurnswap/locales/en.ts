/**
 * English texts by key; their shape is the type that other languages must satisfy.
 */
export default {
  LJSX: 'Release to Refresh',
  JZZ: 'Loading',
  SXCG: 'Refresh successful',
  Copied: 'Copied successfully',
  DLGQ: 'Your login has expired',
  taking: {
    HD: 'Back to the market',
  },
  '网络异常，请稍后重试': 'Network error, please try again later',
  重新加载: 'Reload',
}
