import { BRIX, USDT } from '#common'
import { brixPicture, usdtPicture } from '#common/controls'
import { t } from '#shell/i18n'
import envelope from './pictures/envelope.svg'
import giftEnvelope from './pictures/giftEnvelope.svg'

/**
 * The coin type of gift envelopes. Creators get them for gifts that were paid with envelopes, and exchange them for Brix or
 * USDT.
 */
export const GIFT_ENVELOPE = -1
export const ENVELOPE = 0

const pictures: Record<number, string> = {
  [GIFT_ENVELOPE]: giftEnvelope,
  [ENVELOPE]: envelope,
  [BRIX]: brixPicture,
  [USDT]: usdtPicture,
}

/** The picture of a coin. Undefined if `among` is given and doesn't include the coin. */
export const coinPicture = (coinType: number | undefined, among?: number[]): string | undefined =>
  coinType === undefined || among?.includes(coinType) === false ? undefined : pictures[coinType]

/** The name of a coin that gifts are paid in. Empty for other coins. */
export function giftCoinLabel(coinType: number | undefined): string {
  if (coinType === GIFT_ENVELOPE) return t('礼物信封')
  if (coinType === ENVELOPE) return t('信封')
  return coinType === BRIX ? 'BRIX' : ''
}
