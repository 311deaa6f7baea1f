/*
 * Binds the server's order endpoints, the visit log and the ban check to typed functions. For
 * `post`, the response type comes first and the request type second.
 */
import { alwaysList, type Id, type PageResult } from '#common'
import type { VisitLog } from '#common/server/visits'
import { post, postTo } from '#shell/server'
import type {
  ChartRange,
  ChartRow,
  ListingCoinTradeInfo,
  ListingOrder,
  ListingTradeData,
  NewOrder,
  OrderQuery,
  PriceLimit,
} from './records'

/**
 * The price limits are requested before any amount is entered, so only the coins and the direction
 * are sent.
 */
type Pair = Pick<NewOrder, 'tradeCoin' | 'payCoin' | 'orderType' | 'tradeCoinType' | 'payCoinType'>

export const visitAddLog = post<unknown, VisitLog>('/visit/addLog')
export const userBanSubDetail = post<{ banStatus?: boolean }, { banType: 4; subType: 3 }>('/user/ban/sub/detail')

export const listingOrderPage = post<PageResult<ListingOrder>, OrderQuery>('/listing/order/page')
export const listingDetail = postTo<ListingOrder>('/listing/detail/')
export const listingTradeData = post<ListingTradeData>('/listing/trade/data')
export const listingCoinTradeInfo = post<ListingCoinTradeInfo>('/listing/coin/trade/info')
export const listingPriceLimit = post<PriceLimit, Pair>('/listing/price/limit')
export const listingLineChart = alwaysList(post<ChartRow[], ChartRange>('/listing/line/chart'))

/**
 * The returned id is shown as the new order's `orderId`. `unitPrice` is pay coin per trade coin,
 * so a buy order at 0.0125 USDT per Brix sends 80.
 */
export const listPublish = post<Id, NewOrder>('/listing/publish')
export const listingTrade = post<{ nonce?: Id }, { id: Id }>('/listing/trade')
export const listingReset = post<unknown, { orderId: Id; timeOut: number }>('/listing/reset')
export const listingDelist = postTo<unknown>('/listing/delist/')
export const listingReceive = postTo<unknown>('/listing/receive/')
export const listingReceiveAll = post<unknown>('/listing/receive/all')
