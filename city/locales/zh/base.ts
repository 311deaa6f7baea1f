import common from '#common/locales/zh'
import type { CommonMessages } from '#common/locales/messages'

/** The texts that City shares with the wallet. Some of them are replaced, because City words them differently. */
export default {
  ...common,
  QXJHCDZ: '請先啟動充電站',
  JZZ: '加載中',
  exchange: {
    ...common.exchange,
    SHJL: '收获记录',
    BRIXTip: '僅包含您的站內BRIX資產，不包含您的鏈上資產',
  },
  bill: {
    ...common.bill,
    smethod: '收款方式',
  },
  popup: {
    ...common.popup,
    ConfirmActivation: '確認啟動',
    ActivationAmount: '啟動金額',
    PaymentMethod: '扣除方式:',
    tip: '啟動後的BRIX在能量轉換活動結束後可贖回',
    PaymentResults: '結果',
    SuccessfullyActivatedEnergyConversion: '已成功啟動能量轉換',
  },
  Recharge: {
    ...common.Recharge,
    BRIXBalance: 'BRIX餘額',
    LowAmount: '最低充值金額{num}BRIX',
    payResult: '結果',
    paySuccess: '申請成功',
  },
} satisfies CommonMessages
