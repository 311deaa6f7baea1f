import { BRIX, decimal, type Amount, type AmountLike } from '#common'
import type { PayTerms } from './requests'

export const coinName = (coinType: number | undefined) => (Number(coinType) === BRIX ? 'BRIX' : 'USDT')

/** The texts express a discount as the price to pay in tenths: 0.85 becomes 8.5. */
export const tenthsOf = (discount: AmountLike) => decimal(discount).times(10).toFixed()

/** The discount applies only to Brix. */
export const payTerms = (coinType: number, quote: { discount?: Amount; exchangeRate?: Amount }): PayTerms => ({
  coinType,
  payType: 1,
  discount: coinType === BRIX ? quote.discount : 1,
  exchangeRate: quote.exchangeRate,
})
