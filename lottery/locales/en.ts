/**
 * Holds the English texts; a key added here is required in the other tables.
 */
export default {
  LJSX: 'Release to Refresh',
  JZZ: 'Loading',
  SXCG: 'Refresh successful',
  Copied: 'Copied successfully',
  '活动通知：': 'Notice:',
  攻略: 'Guide',
  分享: 'Share',
  日榜: 'Daily',
  周榜: 'Weekly',
  月榜: 'Monthly',
  總榜: 'Total',
}
