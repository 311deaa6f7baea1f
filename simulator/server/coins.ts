/*
 * Expands a compact list of drafts into the full coin records that pages receive. A coin's type is
 * its position in that list plus one, and this number ties together the records, the prices and
 * the lookups. The records are built once when the module loads and are the same for every world,
 * while prices are read through a world. The two lookups treat an unknown type differently:
 * `coinOf` ends the request with a refusal, `priceOf` answers '0'.
 */
import type { CoinConfig } from '#common/server/records'
import { addressOf } from '../invented'
import { coinMarks, coinPicture, letterMark } from '../pictures'
import { refuse } from './endpoint'
import { slice, type World } from './world'

/**
 * The ids are repeated in the type of `Draft.chain`, so a new chain must be added in both places.
 * A coin whose chain is missing here would get an empty `chainName`.
 */
export const chains = [
  { chainId: 56, chainName: 'BNB Chain' },
  { chainId: 1, chainName: 'Ethereum' },
  { chainId: -728126428, chainName: 'TRON' },
] as const

export interface Coin extends CoinConfig {
  chainName: string
  /** The coin's full name. */
  currency: string
}

/**
 * Each name is also the field of the coin record that the offer switches on.
 */
type Offer = 'recharge' | 'withDraw' | 'swap' | 'tsf' | 'redPack'

interface Draft {
  symbol: string
  name: string
  colour: string
  /** In USD. */
  price: string
  /**
   * Left out, it becomes 56 when the coin is built.
   */
  chain?: 56 | 1 | -728126428
  popular?: boolean
  /**
   * Left out, the coin offers only 'tsf'. An empty list is different: it switches off every offer,
   * because the default replaces only `undefined`.
   */
  offers?: Offer[]
  mark?: string
}

const money: Offer[] = ['recharge', 'withDraw', 'tsf', 'redPack']

/** The coins in the order of their coin types: 1 = Brix, 2 = USDT and so on. */
const drafts: Draft[] = [
  {
    symbol: 'BRIX',
    name: 'Brix',
    colour: '#38bdf8',
    price: '0.0125',
    popular: true,
    offers: [...money, 'swap'],
    mark: coinMarks.BRIX,
  },
  {
    symbol: 'USDT',
    name: 'Tether USD',
    colour: '#26a17b',
    price: '1',
    popular: true,
    offers: [...money, 'swap'],
    mark: coinMarks.USDT,
  },
  { symbol: 'BNB', name: 'BNB', colour: '#f3ba2f', price: '624.44', popular: true, offers: money, mark: coinMarks.BNB },
  {
    symbol: 'ETH',
    name: 'Ether',
    colour: '#627eea',
    price: '3412.8',
    chain: 1,
    popular: true,
    offers: money,
    mark: coinMarks.ETH,
  },
  {
    symbol: 'TRX',
    name: 'TRON',
    colour: '#eb0029',
    price: '0.1684',
    chain: -728126428,
    popular: true,
    offers: money,
    mark: coinMarks.TRX,
  },
  {
    symbol: 'BTC',
    name: 'Bitcoin',
    colour: '#f7931a',
    price: '97250.5',
    popular: true,
    offers: money,
    mark: coinMarks.BTC,
  },
  { symbol: 'USDC', name: 'USD Coin', colour: '#2775ca', price: '0.9998', offers: money },
  { symbol: 'DOGE', name: 'Dogecoin', colour: '#c2a633', price: '0.3241' },
  { symbol: 'LTC', name: 'Litecoin', colour: '#345d9d', price: '103.7' },
  { symbol: 'XRP', name: 'XRP', colour: '#23292f', price: '2.187' },
  { symbol: 'ADA', name: 'Cardano', colour: '#0033ad', price: '0.894' },
  { symbol: 'DOT', name: 'Polkadot', colour: '#e6007a', price: '6.92' },
  { symbol: 'LINK', name: 'Chainlink', colour: '#2a5ada', price: '22.35' },
  { symbol: 'UNI', name: 'Uniswap', colour: '#ff007a', price: '13.41', chain: 1 },
  { symbol: 'FIL', name: 'Filecoin', colour: '#0090ff', price: '5.03' },
  { symbol: 'SHIB', name: 'Shiba Inu', colour: '#f00500', price: '0.0000214', chain: 1 },
  { symbol: '1INCH', name: '1inch', colour: '#1b314f', price: '0.3902', chain: 1 },
  { symbol: 'VADAv3', name: 'VADA v3', colour: '#5b4bb7', price: '0.0125', offers: [] },
]

/**
 * The type comes from the index, so BTC, the sixth draft, gets 6. New drafts belong at the end:
 * inserting one earlier would shift the types after it, and other code uses fixed ones such as 1
 * for Brix.
 */
export const coins: Coin[] = drafts.map(
  ({ symbol, name, colour, chain = 56, popular, offers = ['tsf'], mark }, index) => {
    // Pages get 1 or 0 instead of booleans. DOGE, for example, names no offers, so its `tsf` is 1
    // and its `recharge` is 0.
    const offered = (offer: Offer) => (offers.includes(offer) ? 1 : 0)
    // One offer drives six fields, so envelopes are switched on or off for all their uses
    // together.
    const redPack = offered('redPack')
    return {
      coinType: index + 1,
      symbolName: symbol,
      coinSymbol: symbol,
      coinSymbolUrl: coinPicture(colour, mark ?? letterMark(symbol)),
      currency: name,
      chainId: chain,
      chainName: chains.find(({ chainId }) => chainId === chain)?.chainName ?? '',
      tokenAddress: addressOf(`${symbol} token`),
      coinBelong: popular ? 1 : 0,
      recharge: offered('recharge'),
      withDraw: offered('withDraw'),
      swap: offered('swap'),
      tsf: offered('tsf'),
      redPack,
      redPacketArticle: redPack,
      redPacketGame: redPack,
      redPacketGroup: redPack,
      redPacketConference: redPack,
      redPacketActivity: redPack,
    }
  },
)

/**
 * Types may arrive as text from a path or body, hence the conversion: '2' finds USDT. Text that is
 * no number becomes NaN, which equals no type, and is refused.
 */
export function coinOf(coinType: string | number): Coin {
  return coins.find((one) => one.coinType === Number(coinType)) ?? refuse(100404, 'This coin is not supported')
}

/** The price of each coin in USD, by coin type. */
export const prices = slice('prices', (): Record<number, string> =>
  Object.fromEntries(drafts.map(({ price }, index) => [index + 1, price])),
)

/**
 * The fallback lets a calculation continue with a worth of zero instead of ending the request.
 */
export const priceOf = (world: World, coinType: number) => prices(world)[coinType] ?? '0'
