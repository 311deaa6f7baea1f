import { BRIX, isKnown, type Id } from '#common'
import { payTerms } from '../money'
import type { CityOpenPrice, OpeningPayment } from './requests'

export const priceIn = (coinType: number, quote: CityOpenPrice | undefined) =>
  coinType === BRIX ? quote?.brixPrice : quote?.usdtPrice

/**
 * Returns the body of the payment request. Undefined while the price is unknown. The server always expects the price in
 * Brix as the `amount`, also if the user pays in USDT.
 */
export function openingPayment(
  cityId: Id,
  coinType: number,
  quote: CityOpenPrice | undefined,
): OpeningPayment | undefined {
  if (!quote) return
  if (!quote.freeOpen && !(isKnown(priceIn(coinType, quote)) && isKnown(quote.brixPrice))) return
  return { cityId, amount: quote.brixPrice, ...payTerms(coinType, quote) }
}

/** Returns what the user pays. A free opening costs nothing, although its quote contains the usual price. */
export const costOf = (coinType: number, quote: CityOpenPrice | undefined) =>
  quote?.freeOpen ? 0 : priceIn(coinType, quote)
