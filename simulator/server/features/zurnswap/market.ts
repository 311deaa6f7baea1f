/*
 * Derives price bounds, chart and market figures from the current Brix price, so a changed price
 * shows in all of them at the next request. The only state kept here is whether the bounds apply.
 * The bounds and minimum amounts offered to the pages are also the ones that publishing an order
 * is checked against.
 */
import BigNumber from 'bignumber.js'
import dayjs from 'dayjs'
import { coinOf, priceOf } from '#simulator/server/coins'
import { endpoint, feature } from '#simulator/server/endpoint'
import { balanceOf } from '#simulator/server/ledger'
import { slice, type World } from '#simulator/server/world'
import type { ChartRange, ChartRow, ListingCoinTradeInfo, PriceLimit } from '#zurnswap/orders/records'
import { BRIX, PUBLISHER_FEE, USDT } from './book'

/** Simulates the coins, prices and market data of the order book. */

const SUPPLY = 1_000_000_000

const rules = slice('listing rules', () => ({ hasBounds: true }))

/**
 * Counted in the offered coin: at least 100 when Brix is sold, at least 1 when USDT is offered for
 * Brix.
 */
export const minimumOf = (coinType: number) => (coinType === BRIX ? '100' : '1')

/** Returns the lowest and the highest price that orders may have: 10 % below and above the reference price. */
export function boundsOf(world: World): PriceLimit {
  // A price of 0.0125 gives 0.01125 and 0.01375. Publishing rounds to the same six decimals before
  // it compares.
  const times = (factor: number) => new BigNumber(priceOf(world, BRIX)).times(factor).decimalPlaces(6).toFixed()
  // Both limits are sent even when the bounds are off; `status` 0 says that they don't apply.
  return { limitPrice: times(0.9), upperLimit: times(1.1), status: rules(world).hasBounds ? 1 : 0 }
}

function symbolOf(coinType: number) {
  const { coinSymbol, coinSymbolUrl } = coinOf(coinType)
  return { coinType, coinSymbol, logoUrl: coinSymbolUrl }
}

const listingCoin = (world: World, coinType: number) => ({
  ...symbolOf(coinType),
  id: coinType,
  coinToken: coinOf(coinType).tokenAddress,
  chainId: coinOf(coinType).chainId,
  decimals: 18,
  balance: balanceOf(world, coinType).balance,
  tradeFee: PUBLISHER_FEE,
  listingLimitAmount: minimumOf(coinType),
})

/** Returns daily prices that rise slowly, in waves, to today's price. Some days have no trade. */
function chart(world: World, range: ChartRange): ChartRow[] {
  const today = dayjs().startOf('day')
  // Calendar months are turned into days, so one month gives 28 to 31 rows.
  const days = today.diff(today.subtract('year' in range ? range.year * 12 : range.month, 'month'), 'day')
  return Array.from({ length: days }, (_, index) => {
    // Runs from the oldest day down to 1, so the last row is yesterday and today has none.
    const ago = days - index
    // The base is 1 today and about 0.67 a year ago, and the waves move it by at most 0.086.
    // Prices stay positive for about 1000 days back.
    const factor = 1 - ago / 1100 + Math.sin(ago / 13) * 0.06 + Math.sin(ago / 3.7) * 0.02 + Math.sin(ago * 1.3) * 0.006
    // Days whose distance from today is a multiple of 83 get the price 0, which stands for no
    // trade.
    return {
      tradeDate: today.subtract(ago, 'day').format('YYYY-MM-DD'),
      tradeAvgPrice: ago % 83 ? (Number(priceOf(world, BRIX)) * factor).toFixed(6) : 0,
    }
  })
}

export default feature({
  endpoints: [
    endpoint('POST', '/listing/coin', (world) => [listingCoin(world, BRIX), listingCoin(world, USDT)]),
    endpoint('POST', '/listing/coin/symbol', () => [BRIX, USDT].map(symbolOf)),
    endpoint<unknown, PriceLimit>('POST', '/listing/price/limit', boundsOf),
    endpoint<ChartRange, ChartRow[]>('POST', '/listing/line/chart', (world, { body }) => chart(world, body)),
    endpoint<unknown, ListingCoinTradeInfo>('POST', '/listing/coin/trade/info', (world) => ({
      price: priceOf(world, BRIX),
      tradeAmountForYesterday: '18342.76',
      totalAmount: '386420517.38',
      marketWorth: new BigNumber(priceOf(world, BRIX)).times(SUPPLY).toFixed(),
      coinToken: coinOf(BRIX).tokenAddress,
    })),
  ],

  operator: {
    'Switch the price bounds on or off': (world) => {
      rules(world).hasBounds = !rules(world).hasBounds
      // Read after the switch, so that the message describes the new state.
      const { status, limitPrice, upperLimit } = boundsOf(world)
      return status ? `From ${limitPrice} to ${upperLimit} USDT` : 'Any price is taken'
    },
  },
})
