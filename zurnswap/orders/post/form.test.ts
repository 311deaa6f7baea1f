/*
 * Checks the order form's functions by replaying user input: a text is typed key by key, the field
 * is left, and the two amounts and the price are compared as displayed strings. Forms are passed
 * from call to call and never modified, so the cases can share one starting form.
 */
import { expect, it } from 'vitest'
import {
  emptyForm,
  enterAmount,
  exactPrice,
  faultOf,
  isTakerAddress,
  leaveAmount,
  setPrice,
  stepPrice,
  typeAmount,
  type Form,
  type Side,
} from './form'

const bounds = { limitPrice: '0.01125', upperLimit: '0.01375', status: 1 }

const shown = ({ brix, usdt, price }: Form) => [brix, usdt, price]

/** Types a text into a field key by key, replacing its old content. */
const keys = (form: Form, side: Side, text: string) =>
  [...text].reduce((now, _key, index) => typeAmount(now, side, text.slice(0, index + 1)), enterAmount(form, side))

/**
 * Leaving the field applies the price limits and fixes the price, if there is one, so the next
 * amount typed changes the other amount instead.
 */
const fill = (form: Form, side: Side, text: string, limits = bounds) =>
  leaveAmount(keys(form, side, text), side, limits)

/**
 * Still has no price, since the second amount is empty, so the price stays unfixed.
 */
const thousand = fill(emptyForm, 'brix', '1000')

it('changes only the price while the second amount is typed', () => {
  expect(['1', '12', '12.', '12.5'].map((text) => shown(keys(thousand, 'usdt', text)))).toEqual([
    ['1000', '1', '0.001'],
    ['1000', '12', '0.012'],
    ['1000', '12.', '0.012'],
    ['1000', '12.5', '0.0125'],
  ])
})

// In the third case 20 / 1000 = 0.02 exceeds the upper limit, so Brix becomes 20 / 0.01375, cut to
// six decimals. With 0.0001 USDT the price text is empty, but the unrounded ratio still triggers
// the lower limit.
it.each([
  ['brix', '1000', 'usdt', '12.5', 1, ['1000', '12.5', '0.0125']],
  ['brix', '3000', 'usdt', '37', 1, ['3000', '37', '0.012333']],
  ['brix', '1000', 'usdt', '20', 1, ['1454.545454', '20', '0.01375']],
  ['usdt', '5', 'brix', '1000', 1, ['1000', '11.25', '0.01125']],
  ['usdt', '0.0001', 'brix', '1000', 1, ['1000', '11.25', '0.01125']],
  ['brix', '1000', 'usdt', '20', 0, ['1000', '20', '0.02']],
] as const)(
  'computes the form from %s %s, then %s %s, with price limits %i',
  (first, one, second, other, status, expected) => {
    const limits = { ...bounds, status }
    const form = fill(fill(emptyForm, first, one, limits), second, other, limits)
    expect(shown(form)).toEqual(expected)
    // Visiting a field without typing must not recompute: 3000 × 0.012333 would turn 37 into
    // 36.999.
    expect(shown(leaveAmount(enterAmount(form, first), first, limits))).toEqual(expected)
  },
)

it('keeps a price that was filled in or stepped, and adjusts the amounts', () => {
  const filled = setPrice(thousand, '0.0125')
  expect(shown(filled)).toEqual(['1000', '12.5', '0.0125'])
  expect(shown(fill(filled, 'usdt', '25'))).toEqual(['2000', '25', '0.0125'])
  expect(shown(fill(stepPrice(filled, 1, bounds) as Form, 'brix', '333'))).toEqual(['333', '4.204125', '0.012625'])
})

// 66.6667 × 0.01125 is cut to 0.75, and dividing back would give slightly less than 0.01125.
it.each([
  ['brix', '66.6667', '0.01125', '0.01125'],
  ['brix', '333.3333', '0.01375', '0.01375'],
  ['usdt', '20', '0.01375', '0.01375'],
  ['usdt', '37', '0.0125', '0.0125'],
] as const)('sends the exact price for %s %s at %s', (side, amount, price, offered) => {
  const form = fill(setPrice(emptyForm, price), side, amount)
  expect(exactPrice(form, bounds).toFixed()).toBe(offered)
})

it('lets a step cross a price limit, but not start at one or without a price', () => {
  const crossed = stepPrice(setPrice(thousand, '0.0137'), 1, bounds) as Form
  expect(crossed.price).toBe('0.013837')
  expect(stepPrice(crossed, 1, bounds)).toBe('at the bound')
  expect(stepPrice(setPrice(thousand, '0.01125'), -1, bounds)).toBe('at the bound')
  // Without a price, the same object comes back, hence `toBe`.
  expect(stepPrice(thousand, -1, bounds)).toBe(thousand)
})

it('clears a computed amount when the other one is cleared, but not while "0." is typed', () => {
  const filled = setPrice(thousand, '0.0125')
  expect(shown(typeAmount(filled, 'brix', ''))).toEqual(['', '', '0.0125'])
  expect(shown(keys(filled, 'brix', '0.'))).toEqual(['0.', '12.5', '0.0125'])
  // Leaving the field treats "0." as cleared, which also empties the computed USDT amount.
  expect(shown(fill(filled, 'brix', '0.'))).toEqual(['', '', '0.0125'])
  // Here 1000 was typed, not computed, so it stays and only the derived price goes.
  expect(shown(typeAmount(keys(thousand, 'usdt', '12'), 'usdt', ''))).toEqual(['1000', '', ''])
})

// 1000 × 1.003 is exactly the balance of 1003; one millionth more is too much.
it('adds the fee when it checks the balance, and accepts amounts exactly at the limits', () => {
  const coin = { balance: '1003', tradeFee: '0.003', listingLimitAmount: 100 }
  expect(['1000', '1000.000001', '100', '99.9', ''].map((amount) => faultOf(amount, coin))).toEqual([
    undefined,
    'balance',
    undefined,
    'minimum',
    undefined,
  ])
})

it('accepts any address as the taker except the user’s own', () => {
  const [own, other] = ['ab', 'CD'].map((pair) => pair.repeat(20))
  const addresses = [`0X${other}`, other, `0x${own.toUpperCase()}`, own, `0x${other}0`]
  // The prefix is optional and case is ignored, for the own address too. The last entry fails
  // because it has 41 digits.
  expect(addresses.map((address) => isTakerAddress(address, `0x${own}`))).toEqual([true, true, false, false, false])
})
