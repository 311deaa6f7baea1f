import { describe, expect, it } from 'vitest'

type Table = { [key: string]: string | Table }
type Tables = Record<string, () => Promise<{ default: Table }>>

const tablesOf = import.meta.glob<Tables>('../*/locales/tables.ts', { eager: true, import: 'tables' })

/** The keys of texts whose English version has other placeholders than the other languages. */
const OTHER_PLACEHOLDERS = ['Recharge.LowAmount', 'luckyBR.WDDJS']
/** The keys of texts that may be empty. This one is a Chinese counting word, which English doesn't need. */
const MAY_BE_EMPTY = ['人']

const entries = (table: Table, namespace = ''): [string, string][] =>
  Object.entries(table).flatMap(([key, entry]) =>
    typeof entry === 'string' ? [[namespace + key, entry]] : entries(entry, `${key}.`),
  )

const placeholdersByKey = (texts: [string, string][]) =>
  Object.fromEntries(
    texts
      .filter(([key]) => !OTHER_PLACEHOLDERS.includes(key))
      .map(([key, text]) => [
        key,
        [...new Set(Array.from(text.matchAll(/{\s*(\w+)\s*}/g), (match) => match[1]))].sort(),
      ]),
  )

describe.each(Object.keys(tablesOf))('%s', (file) => {
  const textsIn = async (language: string) => entries((await tablesOf[file][language]()).default)

  it.each(['en', 'zh', 'es', 'ms'])(
    'has a text for every key in %s, with the same placeholders as in English',
    async (language) => {
      const texts = await textsIn(language)
      expect(texts.filter(([key, text]) => !text.trim() && !MAY_BE_EMPTY.includes(key))).toEqual([])
      expect(placeholdersByKey(texts)).toEqual(placeholdersByKey(await textsIn('en')))
    },
  )
})
