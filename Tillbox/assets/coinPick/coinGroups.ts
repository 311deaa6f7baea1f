import type { CoinConfig } from '#common'

/** What a coin is picked for; the empty text for its history. */
export type CoinFunction = 'recharge' | 'withDraw' | 'tsf' | ''

export interface CoinGroup {
  /** `POPULAR`, a letter or "#"; empty for coins that were searched for. */
  name: string
  coins: CoinConfig[]
}

/** The name of the first group, which is also the key of its heading. */
export const POPULAR = '热门'

const NAMES = [POPULAR, ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

function groupNameOf({ coinBelong, symbolName }: CoinConfig): string {
  if (coinBelong === 1) return POPULAR
  const initial = (symbolName || '#').charAt(0).toUpperCase()
  return /[A-Z]/.test(initial) ? initial : '#'
}

/** Popular coins first, the others by their initials; those without a letter come last. */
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
