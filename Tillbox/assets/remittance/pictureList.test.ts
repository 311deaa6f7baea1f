/*
 * Checks that an unusable entry drops out alone, while text that isn't a JSON array, even a bare
 * picture URL, gives an empty list.
 */
import { expect, it } from 'vitest'
import { pictureList } from './pictureList'

it.each([
  [
    '["https://a.example/1.png","javascript:alert(1)",7,"http://a.example/2.png"]',
    ['https://a.example/1.png', 'http://a.example/2.png'],
  ],
  ['https://a.example/1.png', []],
  ['{"0":"https://a.example/1.png"}', []],
  ['null', []],
  ['', []],
  [undefined, []],
])('returns only the picture URLs in %j', (text, addresses) => {
  expect(pictureList(text)).toEqual(addresses)
})
