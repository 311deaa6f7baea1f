import { expect, it } from 'vitest'
import { getRollTxt } from './amounts'

it.each([
  ['12.05', '12', '05'],
  [8, '8', '0'],
  ['0.00000012', '0', '00000012'],
])('rolls %s up to %s and %s', (amount, whole, fraction) => {
  expect([getRollTxt(amount, 1), getRollTxt(amount, 0)]).toEqual([whole, fraction])
})
