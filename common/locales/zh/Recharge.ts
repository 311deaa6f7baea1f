/*
 * Traditional Chinese texts about deposits and their payment result.
 */
import type { CommonMessages } from '../messages'

/**
 * No space parts `{num}` from `{token}`, so 10 and USDT read as "10USDT".
 */
export default {
  Recharge: '充值',
  RechargeWallet: '充值錢包',
  BRIXBalance: '餘額',
  Main: '主網',
  RechargeAmount: '充值金額',
  LowAmount: '最低充值金額{num}{token}',
  payResult: '支付結果',
  paySuccess: '支付申請已成功提交。',
  wait: '正在等待區塊確認。',
  tip: '您可以到訂單頁面查看詳情。',
  seeOrder: '查看訂單',
  know: '我知道了',
  CZTI: '充值時，請確保已授權足夠的使用額度，避免因授權額度不足導致充值失敗',
} satisfies CommonMessages['Recharge']
