import type { CoinConfig } from '#common'

/** The action that a coin is picked for. '' opens the coin's own page with its bills. */
export type CoinFunction = 'recharge' | 'withDraw' | 'tsf' | ''

export interface CoinGroup {
  /** `POPULAR`, a letter or "#". Empty for search results. */
  name: string
  coins: CoinConfig[]
}

/** The name of the first group, and the text key of its heading. */
export const POPULAR = '热门'

const NAMES = [POPULAR, ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

function groupNameOf({ coinBelong, symbolName }: CoinConfig): string {
  if (coinBelong === 1) return POPULAR
  const initial = (symbolName || '#').charAt(0).toUpperCase()
  return /[A-Z]/.test(initial) ? initial : '#'
}

/** Groups coins: popular ones first, then by initial. Symbols that don't begin with A to Z come last. */
export function groupCoins(coins: CoinConfig[]): CoinGroup[] {
  return NAMES.map((name) => ({ name, coins: coins.filter((coin) => groupNameOf(coin) === name) })).filter(
    (group) => group.coins.length,
  )
}

export function searchCoins(coins: CoinConfig[], text: string): CoinGroup[] {
  const wanted = text.toLowerCase()
  const found = coins.filter(({ symbolName }) => (symbolName || '').toLowerCase().includes(wanted))
  return found.length ? [{ name: '', coins: found }] : []
}
