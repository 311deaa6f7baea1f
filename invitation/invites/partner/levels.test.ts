import { expect, it } from 'vitest'
import { goalOf, placeOn, shareText } from './levels'

it.each([
  { upgrade: undefined, retain: 5, value: 5, place: 50 },
  { upgrade: '0', retain: 5, value: 25, place: 100 },
  { upgrade: 40, retain: 5, value: 10, place: 25 },
  { upgrade: 0, retain: 0, value: 1, place: 100 },
  { upgrade: 0, retain: 0, value: 0, place: 0 },
])('$value lies at $place % where $retain keeps and $upgrade raises the level', ({ upgrade, retain, value, place }) => {
  expect(placeOn(goalOf(upgrade, retain), value)).toBe(place)
})

it('shows shares exactly', () => {
  expect([0.125, 0.07, undefined].map(shareText)).toEqual(['12.5%', '7%', '0%'])
})
