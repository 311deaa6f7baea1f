/*
 * Checks the creation pages' calculations and text handling on small inputs written out in place:
 * quantity limits, share and level percentages, gradients, and the texts inside HTML. textsOf
 * gives the texts in document order, and replaceTexts takes translations in that same order. The
 * last test sends long input through the emoji step and both text functions.
 */
import { expect, test } from 'vitest'
import { formatHtmlContent } from '#shell/emoji/formatHtmlContent'
import { shareText } from './contracts/contractTexts'
import { atLeast, stepped } from './exchange/quantity'
import { levelGradient, levelProgress } from './levelRules'
import { textsOf, replaceTexts } from './reading/column/textRuns'

test('keeps quantities at or above the minimum, without rounding them', () => {
  // 10.5 - 1 = 9.5 falls below the minimum and becomes '10', as do an empty quantity and 3 + 1 =
  // 4.
  expect([stepped('10.5', -1, 10), stepped('12', -1, 10), stepped('', -1, 10), stepped('3', 1, 10)]).toEqual([
    '10',
    '11',
    '10',
    '10',
  ])
  // The result is the exact decimal text, without stray digits from binary addition.
  expect(stepped('0.14', 1, 0)).toBe('1.14')
  expect([atLeast(3.5, 10), atLeast('25.750001', 10), atLeast(undefined, undefined)]).toEqual(['10', '25.750001', '0'])
})

test.each([
  [0.7, '70%'],
  [0.12345, '12.35%'],
  [0.005, '0.5%'],
  [undefined, '0%'],
])('shows a share of %s as %s', (divideRate, text) => expect(shareText({ id: 1, divideRate })).toBe(text))

// (200 - 100) / (500 - 100) gives 25 percent. Incomes outside the level are held at 0 or 100, and
// a level without a maximum counts as full.
test.each([
  [200, 500, 25],
  [900, 500, 100],
  [50, 500, 0],
  [200, undefined, 100],
])(
  'an income of %s in a level from 100 to %s is a progress of %s percent',
  (totalReceivedUAmount, levelMaxUAmount, percent) =>
    expect(levelProgress({ levelMinUAmount: 100, levelMaxUAmount, totalReceivedUAmount })).toBe(percent),
)

test('returns a gradient only for two plain colours', () => {
  const stops = (...colors: string[]) => JSON.stringify(colors.map((color, index) => ({ color, percent: index * 90 })))
  expect(levelGradient(stops('#fff', 'rgb(1, 2, 3)', 'red'))).toBe(
    'linear-gradient(86.51deg, #fff 0%, rgb(1, 2, 3) 90%)',
  )
  // Broken JSON, a single colour, or a colour that would close the gradient and add CSS of its own
  // gives no gradient.
  for (const text of ['{', stops('red'), stops('red', 'red), url(//x.example')])
    expect(levelGradient(text)).toBeUndefined()
})

// A ">" in a quoted attribute or a comment ends nothing, "<" before a space is text, and an
// unclosed tag takes the rest with it.
test.each([
  ['<p title="a > b">One</p><img alt=\'>\' src=x>Two', ['One', 'Two']],
  ["<p>1 < 2, it's > 0</p>", ["1 < 2, it's > 0"]],
  ['One<!-- <b>a</b> > b -->Two', ['One', 'Two']],
  ['One<a href="two', ['One']],
])('finds the texts of %s', (html, texts) => expect(textsOf(html)).toEqual(texts))

test('puts translated texts in place of the originals, and never as tags', () => {
  const html = '<p>Hello</p><p><img src="a"> world</p>end'
  expect(textsOf(html)).toEqual(['Hello', ' world', 'end'])
  // An empty or absent translation keeps the original, here "Hello" and "end".
  expect(replaceTexts(html, ['', '<b>&amp;'])).toBe('<p>Hello</p><p><img src="a">&lt;b&gt;&amp;</p>end')
})

test.each(['<a', '<!--', '<a x="', '<', '&', '= ', '['])(
  'handles 300,000 repetitions of %j in less than three seconds',
  (piece) => {
    const start = performance.now()
    const html = formatHtmlContent(piece.repeat(300_000))
    replaceTexts(html, textsOf(html))
    expect(performance.now() - start).toBeLessThan(3_000)
  },
)
