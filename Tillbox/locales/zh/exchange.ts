/*
 * Traditional Chinese texts for the asset overview, the BRIX earnings and the kinds of entries in
 * the history, on top of the shared exchange texts.
 */
import common from '#common/locales/zh/exchange'
import type { Messages } from '../messages'

/**
 * {split} stands once here and twice in Spanish and Malay. That passes the language test, which
 * counts each name once.
 */
export default {
  ...common,
  TotalMarketValue: '您的站內資產估值參考($)',
  'Earn BRIX': '賺取BRIX',
  'Participation Record': '參與記錄',
  'Flexible Stability Profit': '靈活穩定{split}收益',
  'APY up to': '年化收益率高達',
  'Join Now': '立即參與',
  'Current Participation': '當前參與',
  'Accumulated Rewards': '累計獎勵',
  'Participation Details': '參與詳情',
  'Frozen Info': '凍結包含參與BRIX賺取及參與紅包接龍的收益',
  'Available balance': '可用餘額',
  Frozen: '凍結',
  'Red envelope collection': '領取紅包',
  'Red envelope sending': '發送紅包',
  'Red envelope expired refund': '紅包過期退回',
  'Partial refund for expired red envelopes': '紅包過期部分退回',
  'Red envelope cancellation and refund after unfollowing': '取消關注，紅包退回',
  'Red envelope refund upon exiting group chat': '退出群聊，紅包退回',
  "Red envelope refund upon canceling 'like'": '取消點讚，紅包退回',
  'Red envelope refund upon canceling comments': '取消評論，紅包退回',
  'Red envelope refund upon canceling forwarding': '取消轉發，紅包退回',
  'Gift article': '文章送禮',
  'Get reward': '獲得獎勵',
} satisfies Messages['exchange']
