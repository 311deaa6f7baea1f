/*
 * Adds up the wins of the rows as decimals; no rows give zero.
 */
import { decimal } from '#common'
import type { Lucky3ClaimItem } from '../replies'

export const claimedTotal = (rows: Pick<Lucky3ClaimItem, 'betAllWin'>[]) =>
  rows.reduce((sum, { betAllWin }) => sum.plus(decimal(betAllWin)), decimal(0))
