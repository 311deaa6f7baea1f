/*
 * Traditional Chinese texts for confirming conversions, activations and releases of a pledge, and
 * for the payment result. LevelTip must keep the English names in braces: {userLevel},
 * {subFeeRate} and {mitigateCommissionFee}. The full-width colons belong to the labels.
 */
import type { Messages } from '../messages'

export default {
  confirmConversion: '確認轉換',
  ConfirmActivation: '確認激活',
  InputQuantity: '投入數量',
  ActivationAmount: '激活金額',
  PaymentMethod: '支付方式：',
  MyVEMM: '我的VEMM',
  ACCOUNT: '我的帳戶',
  tip: '激活後的BRIX在能量轉換活動結束後可贖回',
  confirm: '確認',
  ConfirmReleasePledge: '確認解除質押',
  PledgedVEMMQuantity: '質押VEMM數量：',
  ActualReturnedVEMMQuantity: '實際退回VEMM數量：',
  PledgedBRIXQuantity: '質押BRIX數量：',
  commission: '手續費：',
  ActualReturnedBRIXQuantity: '實際退回BRIX數量：',
  LevelTip: '當前用戶等級為LV{userLevel}，可享{subFeeRate}%手續費減免，減免{mitigateCommissionFee}BRIX。',
  PaymentResults: '支付結果',
  successfullyInvested: '已成功投入{transVemmAmount}VEMM參與能量轉換。',
  SuccessfullyActivatedEnergyConversion: '已成功激活能量轉換',
  ViewRecords: '查看記錄',
  Iknow: '我知道啦'
} satisfies Messages['popup']
