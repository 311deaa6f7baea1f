/*
 * Checks the rules for what applicants type or link to: e-mail addresses, official and media
 * links, and token data. The tables favour near misses, since each pattern is easily loosened by
 * accident.
 */
import { expect, it } from 'vitest'
import { isEmail, mediaRows } from './application/form'
import { addressOf } from './media/links'
import { fullAddress, isComplete, isOfficialLink, siteName, supplyOf } from './token/rules'

it.each([
  ['林.a-b@mail.example', true],
  ['a@b.c', false],
  ['a+b@mail.example', false],
  ['a@mail.example ', false],
])('%s is an e-mail address: %s', (text, expected) => expect(isEmail(text)).toBe(expected))

it.each([
  ['', true],
  ['HTTPS://ab', true],
  ['www.ab', true],
  ['ftp://a', false],
  ['http:///ab', false],
  ['javascript://ab', false],
])('%s is an official link: %s', (text, expected) => expect(isOfficialLink(text)).toBe(expected))

it.each([
  ['https://www.yaro.example.of-somebody-else.example/yaro.example', 'www.yaro.example.of-somebody-else.example'],
  ['https://yaro.example@other.example/yaro.example', 'other.example'],
  ['WWW.a.example/b', 'www.a.example'],
  ['yaro.example/of/earlier', 'yaro.examp....arlier'],
  [undefined, '--'],
])('the link %s shows as %s', (link, expected) => expect(siteName(link)).toBe(expected))

it('adds "https://" to a link without a scheme, and keeps other links', () => {
  const links = ['www.a.example', 'http://www.a.example', undefined]
  expect(links.map(fullAddress)).toEqual(['https://www.a.example', 'http://www.a.example', ''])
})

it.each([
  ['a.example', 'https://a.example'],
  ['http://a.example', 'http://a.example'],
  ['https://a.example', 'https://a.example'],
  [' ', ''],
  ['https://', ''],
])('the media link %j is saved as %j', (typed, saved) => expect(addressOf(typed)).toBe(saved))

// The saved link of type "Old" stays in the result although that type is no longer offered.
it('keeps the id of a saved link, and removes the address of an emptied one', () => {
  const saved = [
    { id: 4, mediaType: 'Blog', mediaUrl: 'https://blog.example' },
    { id: 5, mediaType: 'Old', mediaUrl: 'https://old.example' },
  ]
  expect(mediaRows([{ mediaType: 'Blog', mediaTitle: 'A blog' }], saved, { Blog: '' })).toMatchObject([
    { id: 4, mediaUrl: '' },
    { id: 5, mediaUrl: 'https://old.example' },
  ])
})

it('converts a supply to whole tokens without rounding', () => {
  // 5 / 10² = 0.05. The next case, 10⁴⁰ / 10¹⁸, must come out in plain digits, not as "1e+22".
  expect(supplyOf({ coin_total_supply: '5', coin_decimal: 2 })).toBe('0.05')
  expect(supplyOf({ coin_total_supply: `1${'0'.repeat(40)}`, coin_decimal: '18' })).toBe(`1${'0'.repeat(22)}`)
  expect(supplyOf({ coin_total_supply: '500' })).toBe('')
  // Zero decimals is a known value, so a check for truthiness would wrongly reject such tokens.
  expect([isComplete({ coin_name: 'A', coin_decimal: 0 }), isComplete({ coin_name: 'A' })]).toEqual([true, false])
})
