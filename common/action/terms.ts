import { decimal, isKnown, type AmountLike } from '../money/amounts'

/** The part of an order that may change after the tap without cancelling the payment, such as its price. */
export interface Terms {
  /** What the user pays and gets, as shown on screen. Only `pays` and `gets` are compared. */
  pays?: AmountLike
  gets?: AmountLike
  /** Anything else that is sent along: a rate, a fee included in the price, the state of a round. */
  [unseen: string]: unknown
}

/** Price changes up to 1 % need no new confirmation. */
const PRICE_TOLERANCE = 0.01

/**
 * Compares the current terms with those that the user has seen. "new" means that an amount was missing when the user tapped,
 * and is known now.
 */
export function judgeTerms(seen: Terms = {}, now: Terms = {}): 'good' | 'worse' | 'new' {
  const figures = [
    {
      before: seen.pays,
      after: now.pays,
      isWorse: decimal(now.pays).gt(decimal(seen.pays).times(1 + PRICE_TOLERANCE)),
    },
    {
      before: seen.gets,
      after: now.gets,
      isWorse: decimal(now.gets).lt(decimal(seen.gets).times(1 - PRICE_TOLERANCE)),
    },
  ]
  if (figures.some(({ before, after }) => !isKnown(before) && isKnown(after))) return 'new'
  return figures.some(({ before, after, isWorse }) => isKnown(before) && (isWorse || !isKnown(after)))
    ? 'worse'
    : 'good'
}

export const isNothing = (order: unknown) => order === undefined || order === null || order === false

/** What the user has entered or chosen, as a string to compare: the order without its terms. */
export function entriesOf(order: unknown): string | undefined {
  if (isNothing(order)) return undefined
  return JSON.stringify(typeof order === 'object' ? { ...order, terms: undefined } : order)
}
