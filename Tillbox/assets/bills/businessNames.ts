import { t, type Key } from '#shell/i18n'

/** The titles of bills without a `description`, by business type. */

type Names = Partial<Record<number, Key>>

const brixNames: Names = {
  0: 'exchange.Recharge',
  1: 'exchange.stake',
  2: 'exchange.redemption',
  3: 'exchange.transfer',
  4: 'exchange.active',
  11: 'exchange.Red envelope collection',
  12: 'exchange.Red envelope sending',
  13: 'exchange.Red envelope expired refund',
  14: 'exchange.Partial refund for expired red envelopes',
  15: 'exchange.Red envelope cancellation and refund after unfollowing',
  16: 'exchange.Red envelope refund upon exiting group chat',
  17: "exchange.Red envelope refund upon canceling 'like'",
  18: 'exchange.Red envelope refund upon canceling comments',
  19: 'exchange.Red envelope refund upon canceling forwarding',
  20: 'exchange.BRIXFC',
}

const names: Names = {
  ...brixNames,
  45: 'remit.GJHK',
  46: 'remit.GJHKTH',
  9001: 'exchange.Withdrawal',
}

/**
 * Business types that mean something else for other coins than for Brix. The values are their codes in `names`, where
 * 9013 and 9014 have no title.
 */
const brixCodes: Partial<Record<number, number>> = { 1: 9001, 9: 11, 10: 13, 11: 12, 12: 14, 13: 9013, 14: 9014 }

/** Returns the code under which `names` lists the business type of a coin's bill. */
export function convert(symbol = 'BRIX', businessType?: number): number | undefined {
  if (businessType === undefined || symbol === 'BRIX') return businessType
  return brixCodes[businessType] ?? businessType
}

const nameIn = (table: Names, code = -1) => {
  const key = table[code]
  return key ? t(key) : ''
}

export const brixBusinessName = (businessType?: number) => nameIn(brixNames, businessType)
export const businessName = (symbol: string, businessType?: number) => nameIn(names, convert(symbol, businessType))
