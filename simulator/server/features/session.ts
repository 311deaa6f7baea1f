/*
 * Answers start-up requests about balances, prices, usable coins, enabled functions and the daily
 * gift. Balances and prices are looked up for each request, so they follow changes made by other
 * features. The gift is the only state kept here: the daily run or the operator grants it, and the
 * first reminder request afterwards marks it as shown.
 */
import BigNumber from 'bignumber.js'
import type { CoinBalance, CoinConfig, FunctionSwitch, Id, UserTsfInfo } from '#common/server/records'
import { coins, priceOf, prices, type Coin } from '../coins'
import { endpoint, feature } from '../endpoint'
import { balanceOf } from '../ledger'
import { slice, type World } from '../world'
import { frozenPartsOf } from './Tillbox/frozen'

/** Simulates the requests that all page sets send when they start. */

const dailyGift = slice('gift', () => ({ granted: false, shown: false, amount: 88 }))

/**
 * Clearing `shown` makes the next reminder announce the gift again. The amount is left as it was.
 */
function grantDailyGift(world: World) {
  Object.assign(dailyGift(world), { granted: true, shown: false })
}

/**
 * Built once and shared by all worlds, with every function enabled.
 */
const switches: FunctionSwitch[] = [
  'BRIX_PLEDGE',
  'BRIX_EXCHANGE',
  'WITHDRAW',
  'REMITTANCE',
  'RED_PACKET',
  'LUCKY_BOX',
  'CITY',
  'FINANCE_USDT',
].map((functionCode) => ({ functionCode, enable: true }))

function userTsfInfo(world: World): UserTsfInfo {
  const brix = balanceOf(world, 1)
  const usdt = balanceOf(world, 2)
  return {
    brixBalance: brix.balance,
    brixFreezeBalance: brix.freezeBalance,
    usdtBalance: usdt.balance,
    usdtFreezeBalance: usdt.freezeBalance,
    minAmount: '10',
    feeRate: '0.005',
  }
}

/**
 * These names are also the property names that `coinList` reads from a coin, so a new one needs a
 * matching field there, with 1 meaning that the coin is offered.
 */
type OfferedFor =
  | 'recharge'
  | 'withDraw'
  | 'swap'
  | 'tsf'
  | 'redPack'
  | 'redPacketArticle'
  | 'redPacketGame'
  | 'redPacketGroup'
  | 'redPacketConference'
  | 'redPacketActivity'

/** Returns the tokens that can be used for a function, or all tokens if no function is given. */
function coinList(world: World, { functionName, coinType }: { functionName?: OfferedFor | ''; coinType?: Id }) {
  // An empty or absent filter lets every coin through. Each coin is copied before the balance is
  // added, so the shared coin list never carries one user's balance.
  return coins
    .filter((coin) => !functionName || coin[functionName] === 1)
    .filter((coin) => !coinType || coin.coinType === Number(coinType))
    .map((coin): Coin => ({ ...coin, userBalanceInfoVo: balanceOf(world, coin.coinType) }))
}

export default feature({
  endpoints: [
    endpoint<unknown, UserTsfInfo>('POST', '/user/tsf/info', userTsfInfo),
    endpoint<{ coinId: string }, number>('POST', '/coin/price', (world, { body }) => {
      // The requested symbol is put in upper case first, so "usdt" finds USDT. An unknown symbol
      // gets the price 0 rather than an error.
      const coin = coins.find(({ symbolName }) => symbolName === String(body.coinId).toUpperCase())
      return coin ? Number(priceOf(world, coin.coinType)) : 0
    }),
    endpoint<unknown, FunctionSwitch[]>('POST', '/function/h5/query', () => switches),
    endpoint<{ functionName?: OfferedFor | ''; coinType?: Id }, CoinConfig[]>(
      'POST',
      '/user/coin/list',
      (world, { body }) => coinList(world, body),
    ),
    endpoint<{ coinTypes: Id[] }, CoinBalance[]>('POST', '/user/balance/list', (world, { body }) =>
      body.coinTypes.map((coinType) => ({
        ...balanceOf(world, Number(coinType)),
        ...frozenPartsOf(world, Number(coinType)),
      })),
    ),

    endpoint('GET', '/gral/brix/remindBrixGive', (world) => {
      // The old `shown` must be read before the next line changes it. After a grant, the first
      // request replies `alreadyShow: false` and the second `true`; without a grant it stays
      // false.
      const { granted, shown, amount } = dailyGift(world)
      dailyGift(world).shown = granted
      return { giveStatus: granted, alreadyShow: shown, giveBrixAmount: amount }
    }),
    endpoint<{ banType: number; subType: number }, { banStatus: boolean }>('POST', '/user/ban/sub/detail', (world) => ({
      banStatus: world.banned,
    })),
    endpoint('POST', '/visit/addLog', () => null),
  ],

  operator: {
    'Grant the daily Brix gift': (world) => {
      grantDailyGift(world)
      return 'The wallet shows it at its next start'
    },
    'Raise the Brix price by 10 %': (world) => {
      // Repeated use compounds: 0.0125 becomes 0.01375, then 0.015125.
      prices(world)[1] = new BigNumber(priceOf(world, 1)).times(1.1).decimalPlaces(6).toFixed()
      return `1 BRIX = ${priceOf(world, 1)} USD`
    },
    'Renew the session token': (world) => {
      world.renewToken = true
      return 'With the next reply'
    },
  },

  daily: grantDailyGift,
})
