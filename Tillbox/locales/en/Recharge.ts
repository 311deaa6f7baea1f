/**
 * English texts for recharging the wallet. LowAmount fills in {num} alone, while the language test
 * expects {token} as well in the other languages.
 */
export default {
  Recharge: 'Recharge',
  RechargeWallet: 'Recharge Wallet',
  BRIXBalance: 'Balance',
  Main: 'Mainnet',
  RechargeAmount: 'Recharge Amount',
  LowAmount: 'Minimum recharge amount is {num} .',
  payResult: 'Payment Results',
  paySuccess: 'Payment request has been submitted successfully.',
  wait: 'Waiting for block confirmation.',
  tip: 'You can check the details on the order page.',
  seeOrder: 'View Order',
  know: 'Got It',
  CZTI:
    'When recharging, please ensure that sufficient usage limits have been authorized to avoid recharging failure due to insufficient authorization limits'
}
