/*
 * Checks the goal and the position on the partner progress bar together, then the percentage
 * texts.
 */
import { expect, it } from 'vitest'
import { goalOf, percentText, positionOnBar } from './levels'

// Without a next level the goal is 5 × 2 = 10, so 5 sits at 50, and 25 is capped at 100.
it.each([
  { upgrade: undefined, retain: 5, value: 5, position: 50 },
  { upgrade: '0', retain: 5, value: 25, position: 100 },
  { upgrade: 40, retain: 5, value: 10, position: 25 },
  { upgrade: 0, retain: 0, value: 1, position: 100 },
  { upgrade: 0, retain: 0, value: 0, position: 0 },
])(
  '$value is at $position % of the bar if keeping the level takes $retain and the next one $upgrade',
  ({ upgrade, retain, value, position }) => {
    expect(positionOnBar(goalOf(upgrade, retain), value)).toBe(position)
  },
)

it('writes percentages without rounding', () => {
  // As plain numbers, 0.07 * 100 gives 7.000000000000001.
  expect([0.125, 0.07, undefined].map(percentText)).toEqual(['12.5%', '7%', '0%'])
})
