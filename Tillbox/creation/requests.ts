/*
 * Declares the server requests for gift rankings, creator statistics, gift income and orders,
 * envelope exchange, broadcasts and agency contracts. Each constant ties a path to the type of its
 * reply and, where one is declared, of its body; the replies are described in `records.ts`. Paged
 * requests take a `PageQuery`, often extended with a coin, and answer with a `PageResult`. Nothing
 * is kept between calls, so callers hold the results themselves.
 */
import { alwaysList, type Amount, type Id, type PageQuery, type PageResult } from '#common'
import { get, getBy, post, postBare, postTo } from '#shell/server'
import type * as R from './records'

/** An empty `coinType` asks for all coins. */
export type CoinQuery = PageQuery & { coinType: number | '' }

/**
 * Unlike in `CoinQuery`, the coin must be a number here: an exchange can't ask for all coins.
 */
export interface ExchangeRequest {
  quantity: Amount
  coinType: number
}

export const giftReceiveWeekRank = post<R.WeekRank>('/gift/rank/receiveWeekRank')
export const giftGiveWeekRank = post<R.WeekRank>('/gift/rank/giveWeekRank')
/**
 * The reply is a plain array, not a page. `alwaysList` drops empty rows, so an index here may
 * differ from the position in the server's reply.
 */
export const giftGroupRank = alwaysList(post<R.RankedGroup[]>('/gift/rank/group/rank'))
/**
 * Supplies the empty body itself, so callers pass no argument.
 */
export const giftRankRule = () => post<{ weekRankSwitch?: boolean }>('/gift/rank/rule')({})

export const creationUserGiftLevel = get<R.CreatorGiftLevel>('/creation/center/user/gift/level')
export const creationStatistics = get<R.CreatorFigures>('/creation/center/statistics')
export const creationExchangeStatistics = get<R.CreatorEarnings>('/creation/center/exchange/statistics')
export const creationGiftUserRank = post<PageResult<R.Giver>, PageQuery>('/creation/center/gift/user/rank')
export const creationUserLevelConfigs = alwaysList(get<R.LevelConfig[]>('/creation/center/user/level/configs'))

/**
 * The income list spreads its page query and selected coin into one flat body, as `{ ...page,
 * coinType }`.
 */
export const creationUserGiftBills = post<PageResult<R.GiftIncomeBill>, CoinQuery>('/creation/center/user/gift/bills')
export const creationUserGiftBillDetail = getBy<R.GiftIncomeBill>('/creation/center/user/gift/bill/')
export const giftMyConnectionCommission = post<PageResult<R.ConnectionCommission>, CoinQuery>(
  '/gift/my/connection/commission',
)
export const giftConnectionCommissionDetail = getBy<R.ConnectionCommission>('/gift/connection/commission/')

export const giftMyReceived = get<R.GiftSummary>('/gift/my/received')
export const giftMySend = get<R.GiftSummary>('/gift/my/send')
/**
 * Received and sent orders share one record type, so code that shows a row must know which list it
 * came from.
 */
export const giftMyReceivedOrders = post<PageResult<R.GiftOrder>, CoinQuery>('/gift/my/received/orders')
export const giftMySendOrders = post<PageResult<R.GiftOrder>, CoinQuery>('/gift/my/send/orders')
export const giftReceivedDetail = getBy<R.GiftOrder>('/gift/received/detail/')
export const giftSendDetail = getBy<R.GiftOrder>('/gift/send/detail/')

// The server spells "gift" as "git" here.
export const giftEnvelopeInfo = post<R.GiftEnvelopeInfo>('/user/git/envelope/info')
/**
 * Takes the same body as `giftEnvelopeExchange`, so the quantity and coin of a calculation can be
 * sent on unchanged. The reply has separate optional results for USDT and Brix.
 */
export const giftEnvelopeCalc = post<R.GiftEnvelopeCalc, ExchangeRequest>('/user/git/envelope/calc')
export const giftEnvelopeExchange = post<R.GiftEnvelopeExchangeOrder, ExchangeRequest>('/user/git/envelope/exchange')
export const giftEnvelopePage = post<PageResult<R.GiftEnvelopeExchangeOrder>, CoinQuery>('/user/git/envelope/page')
/**
 * The id goes to `postTo` apart from the body, which is empty.
 */
export const giftEnvelopeDetail = (id: Id) => postTo<R.GiftEnvelopeExchangeOrder>('/user/git/envelope/detail/')(id, {})

/**
 * `query7Day` is required by the type, so each caller has to choose a value.
 */
export const liveRoomHistorySelf = post<PageResult<R.LiveRoomRecord>, PageQuery & { query7Day: boolean }>(
  '/live/room/history/self',
)
export const liveData = post<R.LiveRoomData, { id: Id }>('/live/data')
export const liveUserRank = post<PageResult<R.LiveAudienceRow>, PageQuery & { id: Id }>('/live/user/rank')
export const liveShareDetail = post<R.LiveRoomSummary, { id: Id }>('/live/share/detail')

export const mcnUserBelong = postBare<R.McnBelong>('/mcn/user/belong')
export const mcnUserContractInfo = postBare<R.McnContractInfo>('/mcn/user/contract/info')
export const mcnContractCenter = post<PageResult<R.McnContract>, PageQuery>('/mcn/contract/center')
export const mcnContractDetail = postBare<R.McnContract>('/mcn/contract/detail/')
