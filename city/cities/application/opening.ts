import { BRIX, isKnown, type Id } from '#common'
import { payTerms } from '../money'
import type { CityOpenPrice, OpeningPayment } from './requests'

export const priceIn = (coinType: number, quote: CityOpenPrice | undefined) =>
  coinType === BRIX ? quote?.brixPrice : quote?.usdtPrice

/** Nothing while the price isn't known. The server takes `brixPrice` as the amount, whichever coin pays. */
export function openingPayment(
  cityId: Id,
  coinType: number,
  quote: CityOpenPrice | undefined,
): OpeningPayment | undefined {
  if (!quote) return
  if (!quote.freeOpen && !(isKnown(priceIn(coinType, quote)) && isKnown(quote.brixPrice))) return
  return { cityId, amount: quote.brixPrice, ...payTerms(coinType, quote) }
}

/** What is taken from the account: a free opening is quoted at its usual price. */
export const costOf = (coinType: number, quote: CityOpenPrice | undefined) =>
  quote?.freeOpen ? 0 : priceIn(coinType, quote)
