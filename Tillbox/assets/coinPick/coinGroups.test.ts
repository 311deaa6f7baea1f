/*
 * Checks the grouping of coins by popularity and initial, and the search by symbol, on one small
 * list that includes lower case, a digit, an umlaut and an empty symbol.
 */
import { expect, it } from 'vitest'
import type { CoinConfig } from '#common/server/records'
import { groupCoins, POPULAR, searchCoins, type CoinGroup } from './coinGroups'

/**
 * A coin's position in the list becomes its `coinType`; a `coinBelong` of 1 makes it popular.
 */
const coins = [
  ['usdc', 0],
  ['1INCH', 0],
  ['USDT', 1],
  ['BRIX', 1],
  ['Ünicoin', 0],
  ['UNI', 0],
  ['ADA', 0],
  ['', 0],
].map(([symbolName, coinBelong], coinType) => ({ symbolName, coinBelong, coinType }) as CoinConfig)

const names = (groups: CoinGroup[]) =>
  groups.map(({ name, coins: inGroup }) => [name, ...inGroup.map(({ symbolName }) => symbolName)])

it('puts popular coins first, the others under their letters, and the rest last', () => {
  // Within a group the order of the input stays, so "usdc" precedes "UNI". "Ü" is outside A to Z
  // and lands under "#".
  expect(names(groupCoins(coins))).toEqual([
    [POPULAR, 'USDT', 'BRIX'],
    ['A', 'ADA'],
    ['U', 'usdc', 'UNI'],
    ['#', '1INCH', 'Ünicoin', ''],
  ])
})

it('finds coins by any part of their symbol', () => {
  expect(names(searchCoins(coins, 'uSd'))).toEqual([['', 'usdc', 'USDT']])
  expect(searchCoins(coins, 'xyz')).toEqual([])
})
