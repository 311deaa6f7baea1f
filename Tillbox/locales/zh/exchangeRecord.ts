/*
 * Traditional Chinese texts for the exchange history and an order's status, times, address and
 * fee.
 */
import type { Messages } from '../messages'

export default {
  DH: '跨鏈兌換',
  DHLS: '兌換歷史',
  DDZT: '訂單狀態',
  JXZ: '進行中',
  YWC: '已完成',
  SB: '失敗',
  MC: '從',
  MR: '到',
  JYSJ: '交易時間',
  DDLX: '訂單類型',
  CJSJ: '創建時間',
  FKDZ: '付款地址',
  JYHX: '交易哈希',
  COPY: '複製',
  WL: '網絡',
  KGF: '礦工費',
} satisfies Messages['exchangeRecord']
