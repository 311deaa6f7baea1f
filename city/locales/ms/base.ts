import common from '#common/locales/ms'
import type { CommonMessages } from '#common/locales/messages'

/** The texts that City shares with the wallet. Some of them are replaced, because City words them differently. */
export default {
  ...common,
  JZZ: 'Memuatkan ',
  exchange: {
    ...common.exchange,
    BRIXTip: 'Hanya termasuk aset BRIX anda dalam apl, bukan aset anda di blockchain',
  },
  popup: {
    ...common.popup,
    PaymentMethod: 'Kaedah Pengurangan:',
  },
  Recharge: {
    ...common.Recharge,
    BRIXBalance: 'Baki BRIX',
    LowAmount: 'Jumlah Topup Minimum {num} BRIX',
  },
} satisfies CommonMessages
