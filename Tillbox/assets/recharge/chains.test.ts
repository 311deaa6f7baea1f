/*
 * Tests how deposit rows are grouped by token and network, which row is preselected, and which
 * minimum applies if the server sends none. The cases share a few rows built by `row`, whose
 * `chainName` differs for each row so that a failed comparison is easy to read. No server or page
 * is involved.
 */
import { describe, expect, it } from 'vitest'
import { bestChain, networksOf, tokensOf } from './chains'
import type { RechargeChain } from './requests'
import { smallestDeposit } from './rules'

const row = (chainId: number, tokenAddress: string): RechargeChain => ({
  chainId,
  tokenAddress,
  coinType: 1,
  chainName: `${chainId} ${tokenAddress}`,
})

/**
 * `0xnew` exists only on chain 56, so a request for it on chain 1 has no exact match. The order
 * matters too: `oldOnBnb` comes first, which makes it the last resort of `bestChain`.
 */
const [oldOnBnb, oldOnEthereum, newOnBnb] = [row(56, '0xold'), row(1, '0xold'), row(56, '0xnew')]
const chains = [oldOnBnb, oldOnEthereum, newOnBnb]
const ownCoins = [row(56, ''), row(1, '')]

it('lists each token once, and the networks of a token', () => {
  expect(tokensOf(chains)).toEqual([oldOnBnb, newOnBnb])
  // Without a token address, the key is made of coin type and chain id, here `1-56` and `1-1`, so
  // both rows stay.
  expect(tokensOf(ownCoins)).toEqual(ownCoins)
  expect(networksOf(chains, '0xold')).toEqual([oldOnBnb, oldOnEthereum])
  expect(networksOf(ownCoins, '')).toEqual(ownCoins)
})

describe('the preselected token and network', () => {
  it.each([
    ['the requested one, even if its id is a string', { chainId: '1', tokenAddress: '0xold' }, oldOnEthereum],
    [
      "the token's first network if the token doesn't exist on the requested one",
      { chainId: 1, tokenAddress: '0xnew' },
      newOnBnb,
    ],
    ["the first of all if the token isn't listed", { chainId: 1, tokenAddress: '0xgone' }, oldOnBnb],
    ['the first token on a network if only the network is requested', { chainId: '1' }, oldOnEthereum],
    ['the first of all if nothing is requested', {}, oldOnBnb],
  ])('is %s', (_case, requested, expected) => {
    // `toBe` compares identity: the result must be the row from the list, not a copy.
    expect(bestChain(chains, requested)).toBe(expected)
  })

  it("is the chain's own coin if that is requested by an empty token address", () => {
    // An empty address doesn't narrow the list, so both rows remain until the network filter for
    // chain 1 leaves only the own coin.
    expect(bestChain([oldOnBnb, ownCoins[1]], { chainId: '1', tokenAddress: '' })).toBe(ownCoins[1])
  })

  it('is undefined if the coin has no networks', () => {
    expect(bestChain([], { chainId: 56 })).toBeUndefined()
  })
})

// The first three values are falsy and give the fallback. '10' is above 0 and comes back
// unchanged, as a string.
it.each([
  [undefined, '0.01'],
  ['', '0.01'],
  [0, '0.01'],
  ['10', '10'],
])('if the server sends the minimum %s, the smallest deposit is %s', (min, smallest) => {
  expect(smallestDeposit(min)).toBe(smallest)
})
