/*
 * Traditional Chinese texts for general use, such as refreshing, copying and input limits.
 */
import type { BaseMessages } from '../messages'

/**
 * `{giveBrixAmount}` stands directly before "BRIX", so it takes the number without a unit.
 */
export default {
  QXJHCDZ: '請先激活充電站',
  SHHJKSC: '收穫後即可生成海報並分享',
  QWJY: '前往交易',
  ZDSW: '最多四位小數',
  XLSX: '下拉刷新',
  LJSX: '釋放立即刷新',
  JZZ: 'Loading',
  SXCG: '刷新成功',
  noData: '暫無數據',
  JQQD: '敬請期待',
  copy: '複製成功',
  copyFailed: '複製失敗',
  InsufficientBalance: '餘額不足',
  maximum: '最大',
  SB: '失敗',
  SRYBBS: '請輸入100的倍數',
  CZCG: '操作成功',
  WZDL: '我知道了',
  GX: '恭喜您！',
  GXHD: '今日獲得{giveBrixAmount}BRIX',
} satisfies BaseMessages
