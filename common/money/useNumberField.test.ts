/*
 * Types each sample key by key and checks the text left in the field and the amount that
 * `numberIn` reads from it, without limits and for whole numbers.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { numberIn, typeNumber, type NumberLimits } from './useNumberField'

afterEach(() => vi.restoreAllMocks())

/**
 * Each step passes a text one character longer than the last result, so `typeNumber` treats it as
 * a key and not as pasting.
 */
const typeKeys = (keys: string, limits?: NumberLimits) =>
  [...keys].reduce((text, key) => typeNumber(text + key, text, limits), '')

// In the whole-number field, 12.5 first becomes "12."; the 5 is then one decimal too many, so
// "12." stays and its amount is 12.
it.each([
  // typed keys, text, amount, text and amount in a field for whole numbers
  ['.5', '0.5', '0.5', '0.', '0'],
  ['0.50', '0.50', '0.50', '0.', '0'],
  ['2.7', '2.7', '2.7', '2.', '2'],
  ['12.5', '12.5', '12.5', '12.', '12'],
  ['12,5', '12,5', '', '12,5', ''],
  ['1,000', '1,000', '', '1,000', ''],
  ['-5', '-5', '', '-5', ''],
  ['1.2.5', '1.2.5', '', '1..5', ''],
  ['1e5', '1e5', '', '1e5', ''],
  ['1 5', '1 5', '', '1 5', ''],
  ['5。5', '5.5', '5.5', '5.', '5'],
  ['１２．５', '12.5', '12.5', '12.', '12'],
  ['1，000', '1,000', '', '1,000', ''],
  ['007', '7', '7', '7', '7'],
])('typing %s shows %s, an amount of "%s"; in a field for whole numbers, %s and "%s"', (keys, ...expected) => {
  const texts = [typeKeys(keys), typeKeys(keys, { places: 0 })]
  expect(texts.flatMap((text) => [text, numberIn(text)])).toEqual(expected)
})
