import type { CoinConfig } from '#common'

type Token = Pick<CoinConfig, 'symbolName' | 'coinBelong'>

export const POPULAR = '热门'

const ORDER = [POPULAR, ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

function groupOf({ symbolName, coinBelong }: Token) {
  if (!symbolName) return undefined
  if (Number(coinBelong) === 1) return POPULAR
  return /^[a-z]/i.test(symbolName) ? symbolName[0].toUpperCase() : '#'
}

/** Groups the tokens: popular ones first, the others by their first letter. Leaves out empty groups. */
export const groupTokens = <Row extends Token>(tokens: Row[]) =>
  ORDER.map((key) => ({ key, tokens: tokens.filter((token) => groupOf(token) === key) })).filter(
    (group) => group.tokens.length,
  )

export const findTokens = <Row extends Token>(tokens: Row[], text: string) =>
  tokens.filter(({ symbolName }) => symbolName?.toLowerCase().includes(text.toLowerCase()))
