import { BigNumber } from 'bignumber.js'
import type { Amount } from '#common/server/records'

/** The digits of an amount's whole part (1) or of its fraction (0), for an amount that counts up. */
export function getRollTxt(amount: Amount, part: 0 | 1): string {
  const [whole, fraction = '0'] = new BigNumber(amount).toFixed().split('.')
  return part ? whole : fraction
}
