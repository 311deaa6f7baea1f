/*
 * Checks the rem size at and below the design scale's cut-off.
 */
import { expect, it } from 'vitest'
import { rootFontSize } from './rootFontSize'

it.each([
  [375, 16],
  [750, 32],
  [1467, 62.592],
  [1468, 16],
])('on a screen of %i px, one rem is %s px', (width, size) => {
  expect(rootFontSize(width)).toBeCloseTo(size)
})
