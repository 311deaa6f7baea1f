import { expect, it } from 'vitest'
import { mostOf, objectionTo } from './rules'

it.each([
  ['100', 50, '50'],
  ['12.3456', 50, '12.34'],
  ['100', undefined, ''],
])('with %s of their own and room for %s, Max fills in "%s"', (balance, remindDepositAmount, text) => {
  expect(mostOf(balance, { id: 1, remindDepositAmount })).toBe(text)
})

it.each([
  ['9.99', '5', 50, '未达到最低起投数量'],
  ['10', '10', 10, undefined],
  ['60.01', '60', 50, '余额不足'],
  ['50.01', '60', 50, '剩余可投数量不足'],
  ['60', '60', undefined, undefined],
])('%s of %s with room for %s: %s', (amount, balance, remindDepositAmount, objection) => {
  expect(objectionTo(amount, { id: 1, minDepositAmount: 10, remindDepositAmount }, balance)).toBe(objection)
})
