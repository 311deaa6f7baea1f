import common from '#common/locales/en'

/** The texts that City shares with the wallet. Some of them are replaced, because City words them differently. */
export default {
  ...common,
  JZZ: 'loading ',
  exchange: {
    ...common.exchange,
    BRIXTip: 'Contains only your BRIX assets in the station, not your on-chain assets',
  },
  popup: {
    ...common.popup,
    PaymentMethod: 'Deduct Method:',
  },
  Recharge: {
    ...common.Recharge,
    BRIXBalance: 'BRIX Balance',
    LowAmount: 'Minimum recharge amount is {num}BRIX.',
  },
}
