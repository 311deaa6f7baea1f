/*
 * Checks the fee and limit arithmetic on mixed strings and numbers, including missing fields.
 */
import { expect, it } from 'vitest'
import { brokenLimit, receivedOf, waivedFee } from './amounts'

// Nothing is clamped at 0: an amount of 1 with a fee of 1.5 gives -0.5.
it.each([
  ['10', { feeAmount: 1.5, originalFeeAmount: 2 }, '8.5', '0.5'],
  ['1', { feeAmount: '1.5' }, '-0.5', '-1.5'],
  ['0.3', { feeAmount: '0.1', originalFeeAmount: '0.3' }, '0.2', '0.2'],
  ['7.', {}, '7', '0'],
])('from an amount of %s with the fees %j, %s arrives and %s is waived', (amount, fees, received, waived) => {
  expect(receivedOf(amount, fees).toFixed()).toBe(received)
  expect(waivedFee(fees).toFixed()).toBe(waived)
})

// Limits are inclusive, so 10 passes a minimum of 10. As a plain number, 100.0000000000000001
// would round to 100 and pass.
it.each([
  ['5', { minLimit: '10', maxAmount: '100' }, 'minimum'],
  ['10', { minLimit: '10', maxAmount: '100' }, undefined],
  ['100.0000000000000001', { minLimit: '10', maxAmount: 100 }, 'maximum'],
  ['99999999', { minLimit: 0, maxAmount: 0 }, undefined],
  ['0.00001', {}, undefined],
])('for an amount of %s with the limits %j, the broken limit is: %s', (amount, limits, broken) => {
  expect(brokenLimit(amount, limits)).toBe(broken)
})
