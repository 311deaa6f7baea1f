import { BRIX, decimal, type Amount, type AmountLike } from '#common'
import type { PayTerms } from './requests'

export const coinName = (coinType: number | undefined) => (Number(coinType) === BRIX ? 'BRIX' : 'USDT')

/** Returns a discount as the texts need it: the price to pay in tenths. 0.85 becomes 8.5. */
export const tenthsOf = (discount: AmountLike) => decimal(discount).times(10).toFixed()

/** Returns the terms that a payment sends along. The discount applies only to payments in Brix. */
export const payTerms = (coinType: number, quote: { discount?: Amount; exchangeRate?: Amount }): PayTerms => ({
  coinType,
  payType: 1,
  discount: coinType === BRIX ? quote.discount : 1,
  exchangeRate: quote.exchangeRate,
})
