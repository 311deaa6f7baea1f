/*
 * Checks how stakes, net results and record amounts are calculated and turned into text.
 */
import { expect, it } from 'vitest'
import { amountToPay, netText, signedText, stakeText } from './amounts'

// 411.11 × 3 × 1.0125 is 1248.746625, cut to four decimals. A missing amount or rate gives dashes,
// not zero.
it.each([
  ['20', 5, 0.01, '101'],
  ['0.1', 3, 0, '0.3'],
  ['411.11', 3, '0.0125', '1,248.7466'],
  [null, 3, 0.01, '--'],
  ['20', 5, null, '--'],
])('%s in %s rounds at a rate of %s costs %s', (roundAmount, gameRound, rate, text) => {
  expect(stakeText(amountToPay({ roundAmount, gameRound }, rate))).toBe(text)
})

// Here, null counts as 0.
it.each([
  ['12.5', '10', '+2.5'],
  [10, 10, '0.00'],
  [null, '1200.12349', '-1,200.1234'],
])('shows %s received and %s paid as %s', (received, paid, text) => expect(netText(received, paid)).toBe(text))

it.each([
  ['12.3456', '+ 12.34'],
  [-0.5, '- 0.5'],
  [0, '0'],
  [null, '0'],
])('the records show %s as %s', (amount, text) => expect(signedText(amount)).toBe(text))
