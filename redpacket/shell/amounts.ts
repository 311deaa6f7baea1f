import { BigNumber } from 'bignumber.js'
import type { Amount } from '#common/server/records'

/** The digits that a rolling counter ends on: of an amount's whole part (1), or of its fraction (0). */
export function getRollTxt(amount: Amount, part: 0 | 1): string {
  const [whole, fraction = '0'] = new BigNumber(amount).toFixed().split('.')
  return part ? whole : fraction
}
