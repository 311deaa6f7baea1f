/*
 * Checks how far the bar of a level fills, and which colours a level gets if the server's are
 * missing or invalid.
 */
import { expect, test } from 'vitest'
import { barPercent, coloursOf } from './levels'

// 2 of 3 is rounded to one decimal, and a limit that is zero or missing counts as reached.
test.each([
  [250, 1000, 25],
  [2, 3, 66.7],
  [5, 0, 100],
  [5, undefined, 100],
  [undefined, 1000, 0],
])('fills the bar for %s of %s to %s percent', (currentPledgeAmount, maxLimit, percent) => {
  expect(barPercent({ currentPledgeAmount, maxLimit })).toBe(percent)
})

// Level 9 lies beyond the default colours and takes the last one, while "high" counts as level 0.
test.each([
  [4, { color: '#112233' }, '#112233', '255, 153, 0'],
  [0, { color: '#112233', colorRgb: '1, 2, 3' }, '#38BDF8', '56, 189, 248'],
  ['high', {}, '#38BDF8', '56, 189, 248'],
  [9, {}, '#F05251', '240, 82, 81'],
  [3, { color: 'url(x)', colorRgb: 'red' }, '#8B5CF6', '139, 92, 246'],
])('gives level %s valid colours when the server sends %j', (level, fromServer, color, colorRgb) => {
  expect(coloursOf(level, fromServer)).toEqual({ color, colorRgb })
})
