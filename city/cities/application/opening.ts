import { decimal, isTold, type AmountLike, type Id } from '#common'
import { BRIX, payTerms } from '../money'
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
  if (!quote.freeOpen && !(isTold(priceIn(coinType, quote)) && isTold(quote.brixPrice))) return
  return { cityId, amount: quote.brixPrice, ...payTerms(coinType, quote) }
}

/** A balance that isn't known is left to the server. */
export const isTooDear = (coinType: number, quote: CityOpenPrice | undefined, balance: AmountLike) =>
  !quote?.freeOpen && isTold(balance) && decimal(balance).lt(decimal(priceIn(coinType, quote)))
