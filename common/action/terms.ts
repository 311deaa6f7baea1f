import { decimal, isTold, type AmountLike } from '../money/amounts'

/** What the server says of an order. It may move while the user decides. */
export interface Terms {
  /** What the screen says that the user pays, and gets. Only these two are ever compared. */
  pays?: AmountLike
  gets?: AmountLike
  /** Whatever travels along: a rate, a fee within the price, the state of a round. */
  [unseen: string]: unknown
}

/** By so small a part a figure may move without a word. */
const PLAY = 0.01

/** How the terms of now look to a user who has seen others: as good, noticeably worse, or told only now. */
export function judgeTerms(seen: Terms = {}, now: Terms = {}): 'good' | 'worse' | 'new' {
  const figures = [
    { before: seen.pays, after: now.pays, isWorse: decimal(now.pays).gt(decimal(seen.pays).times(1 + PLAY)) },
    { before: seen.gets, after: now.gets, isWorse: decimal(now.gets).lt(decimal(seen.gets).times(1 - PLAY)) },
  ]
  if (figures.some(({ before, after }) => !isTold(before) && isTold(after))) return 'new'
  return figures.some(({ before, after, isWorse }) => isTold(before) && (isWorse || !isTold(after))) ? 'worse' : 'good'
}

export const isNothing = (order: unknown) => order === undefined || order === null || order === false

/** An order without its terms: what the user has entered or chosen, as a text to compare. Nothing for no order. */
export function entriesOf(order: unknown): string | undefined {
  if (isNothing(order)) return undefined
  return JSON.stringify(typeof order === 'object' ? { ...order, terms: undefined } : order)
}
