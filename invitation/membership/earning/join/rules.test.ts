import { expect, it } from 'vitest'
import { exceedsRoom, isBelowLeast, mostOf } from './rules'

it.each([
  ['100', 50, '50'],
  ['12.3456', 50, '12.34'],
  ['100', undefined, ''],
])('with %s of their own and room for %s, Max fills in "%s"', (balance, remindDepositAmount, text) => {
  expect(mostOf(balance, { id: 1, remindDepositAmount })).toBe(text)
})

it.each([
  ['9.99', 50, [true, false]],
  ['10', 10, [false, false]],
  ['50.01', 50, [false, true]],
  ['60', undefined, [false, false]],
])('%s with room for %s is too little, too much: %j', (amount, remindDepositAmount, objections) => {
  const product = { id: 1, minDepositAmount: 10, remindDepositAmount }
  expect([isBelowLeast(amount, product), exceedsRoom(amount, product)]).toEqual(objections)
})
