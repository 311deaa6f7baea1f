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

const [oldOnBnb, oldOnEthereum, newOnBnb] = [row(56, '0xold'), row(1, '0xold'), row(56, '0xnew')]
const chains = [oldOnBnb, oldOnEthereum, newOnBnb]
const ownCoins = [row(56, ''), row(1, '')]

it('offers each token once and its networks', () => {
  expect(tokensOf(chains)).toEqual([oldOnBnb, newOnBnb])
  expect(tokensOf(ownCoins)).toEqual(ownCoins)
  expect(networksOf(chains, '0xold')).toEqual([oldOnBnb, oldOnEthereum])
  expect(networksOf(ownCoins, '')).toEqual(ownCoins)
})

describe('the way to deposit', () => {
  it.each([
    ['the one asked for, its id being a text', { chainId: '1', tokenAddress: '0xold' }, oldOnEthereum],
    ["the token's first network when it isn't on that one", { chainId: 1, tokenAddress: '0xnew' }, newOnBnb],
    ["the first of all when the token isn't offered", { chainId: 1, tokenAddress: '0xgone' }, oldOnBnb],
    ["the first token's when only a network is asked for", { chainId: '1' }, oldOnEthereum],
    ['the first of all when nothing is asked for', {}, oldOnBnb],
  ])('is %s', (_case, wish, expected) => {
    expect(bestChain(chains, wish)).toBe(expected)
  })

  it('is the network without a token address where that was chosen', () => {
    expect(bestChain([oldOnBnb, ownCoins[1]], { chainId: '1', tokenAddress: '' })).toBe(ownCoins[1])
  })

  it('is none when the coin has none', () => {
    expect(bestChain([], { chainId: 56 })).toBeUndefined()
  })
})

it.each([
  [undefined, '0.01'],
  ['', '0.01'],
  [0, '0.01'],
  ['10', '10'],
])('asks for at least so much where the server says %s: %s', (min, smallest) => {
  expect(smallestDeposit(min)).toBe(smallest)
})
