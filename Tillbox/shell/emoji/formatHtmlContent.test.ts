/*
 * Checks which bracketed names become pictures and that other text stays as it is.
 */
import { describe, expect, it } from 'vitest'
import { formatHtmlContent } from './formatHtmlContent'

const pictures = (html: string) => [...html.matchAll(/emoji\/([\w-]+)\.png/g)].map(([, name]) => name)

describe('emoji in rich text', () => {
  // Names must match exactly, including case and spaces. "constructor" is inherited by every plain
  // object, so it must not count as an emoji.
  it.each([
    ['[Smile][Smile]', ['Smile', 'Smile']],
    ['a [Pooh-Pooh] b [BRIX]', ['Pooh-Pooh', 'BRIX']],
    ['[smile] [Smile ] [] [[Smile] [constructor]', []],
  ])('replaces the emoji in "%s" by the pictures %j', (html, names) => {
    expect(pictures(formatHtmlContent(html))).toEqual(names)
  })

  it('changes nothing else', () => {
    expect(formatHtmlContent('a [b] <i>c</i> [')).toBe('a [b] <i>c</i> [')
  })
})
