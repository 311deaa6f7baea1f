/*
 * Checks the grouping and the search of tokens against one small list with mixed letter cases, a
 * leading digit and an empty symbol.
 */
import { expect, it } from 'vitest'
import { findTokens, groupTokens } from './tokenGroups'

/**
 * The empty symbol belongs to no group, so no expected row contains it.
 */
const tokens = ['1INCH', 'uni', 'USDT', '', 'ADA'].map((symbolName) => ({
  symbolName,
  coinBelong: symbolName === 'USDT' ? 1 : 0,
}))
const names = (rows: typeof tokens) => rows.map(({ symbolName }) => symbolName).join()

it('lists each token once: popular ones first, digits last', () => {
  expect(groupTokens(tokens).map((group) => `${group.key} ${names(group.tokens)}`)).toEqual([
    '热门 USDT',
    'A ADA',
    'U uni',
    '# 1INCH',
  ])
})

it('finds a text anywhere in a symbol, ignoring case', () => {
  expect(names(findTokens(tokens, 'N'))).toBe('1INCH,uni')
})
