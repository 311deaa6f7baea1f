import { BigNumber } from 'bignumber.js'
import type { Amount } from '#common/server/records'

/**
 * For an amount that counts up on the screen: the digits before the decimal point if `part` is 1, those after it if 0.
 */
export function getRollTxt(amount: Amount, part: 0 | 1): string {
  const [whole, fraction = '0'] = new BigNumber(amount).toFixed().split('.')
  return part ? whole : fraction
}
