/*
 * Checks the verdicts at the edges of the 1 % tolerance: 101 instead of 100 still passes, 101.01
 * doesn't, and a price of 0 tolerates no rise at all. An amount that is missing both before and
 * after is no change.
 */
import { expect, it } from 'vitest'
import { entriesOf, judgeTerms, type Terms } from './terms'

it.each<[Terms | undefined, Terms | undefined, string]>([
  [{ pays: '100' }, { pays: '101' }, 'good'],
  [{ pays: '100' }, { pays: '101.01' }, 'worse'],
  [{ pays: '100' }, { pays: '50' }, 'good'],
  [{ gets: '100' }, { gets: '99' }, 'good'],
  [{ gets: '100' }, { gets: '98.99' }, 'worse'],
  [{ gets: '100' }, { gets: '900' }, 'good'],
  [{ pays: 0 }, { pays: '0.0001' }, 'worse'],
  [{ pays: '100' }, { pays: null }, 'worse'],
  [{ pays: undefined }, { pays: '100' }, 'new'],
  [{ pays: '100', gets: '--' }, { pays: '100', gets: '5' }, 'new'],
  [{ pays: '100', gets: undefined }, { pays: '100', gets: undefined }, 'good'],
  [{ rate: 1 }, { rate: 2 }, 'good'],
  [undefined, undefined, 'good'],
])('a change of terms from %j to %j is %s', (seen, now, verdict) => {
  expect(judgeTerms(seen, now)).toBe(verdict)
})

it('compares entries without their terms', () => {
  const order = (amount: string, pays: string) => entriesOf({ amount, terms: { pays } })
  // Only `pays` differs, and `entriesOf` drops the terms, so both strings are equal.
  expect(order('5', '1')).toBe(order('5', '2'))
  expect(order('5', '1')).not.toBe(order('6', '1'))
})
