/*
 * Compares the text tables of all language folders. Each table is flattened to full keys, then
 * checked for unusable texts and for placeholders that differ from the English ones.
 */
import { expect, it } from 'vitest'

type Table = { [key: string]: string | Table }

/**
 * The path "./es/index.ts" splits into ".", "es" and "index.ts", so the second part is the
 * language.
 */
const tables = Object.entries(import.meta.glob<Table>('./*/index.ts', { eager: true, import: 'default' })).map(
  ([file, table]) => ({ language: file.split('/')[1], texts: textsByKey(table) }),
)

const english = tables.find(({ language }) => language === 'en')?.texts ?? {}

function textsByKey(table: Table, namespace = ''): Record<string, string> {
  return Object.assign(
    {},
    ...Object.entries(table).map(([key, entry]) =>
      typeof entry === 'string' ? { [namespace + key]: entry } : textsByKey(entry, `${key}.`),
    ),
  )
}

/**
 * Names are sorted and listed once, so word order and repetition may differ between languages.
 */
function placeholdersByKey(texts: Record<string, string>) {
  return Object.fromEntries(
    Object.entries(texts).map(([key, text]) => [
      key,
      [...new Set(Array.from(text.matchAll(/{\s*(\w+)\s*}/g), (match) => match[1]))].sort(),
    ]),
  )
}

it.each(tables)('$language has a plain text for every key', ({ texts }) => {
  // The message syntax reads "@" as a link to another text and "|" as a plural form.
  const broken = Object.entries(texts).filter(([, text]) => !text.trim() || /[@|]/.test(text))
  // Comparing with an empty list makes a failure print the offending keys and texts.
  expect(broken).toEqual([])
})

it.each(tables.filter(({ language }) => language !== 'en'))(
  '$language names the same values as English',
  ({ texts }) => {
    expect(placeholdersByKey(texts)).toEqual({
      ...placeholdersByKey(english),
      // English leaves the token out.
      'Recharge.LowAmount': ['num', 'token'],
    })
  },
)
