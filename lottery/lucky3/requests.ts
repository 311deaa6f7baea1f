/*
 * Binds the lucky3 endpoints to typed request callers, from betting and envelope balances to
 * records and claims. For a bet, the store first loads a round, then asks for a price, and builds
 * a `BetOrder` from both, which is the body that the betting request takes. The store also reads
 * the balances, the random presets and the latest draws through these callers.
 */
import { alwaysList, type Amount, type Id, type PageQuery, type PageResult } from '#common'
import { missingAsZero } from '#shell/missingAsZero'
import { get, getBy, post, results } from '#shell/server'
import type {
  BetOrder,
  EnvelopeBalance,
  Lucky3BetDetail,
  Lucky3BetPriceRule,
  Lucky3BetRecord,
  Lucky3ClaimItem,
  Lucky3DrawRecord,
  Lucky3RandomPreset,
  Lucky3RewardSummary,
  Lucky3Round,
  Lucky3TypeStatistics,
  Lucky3WinDetail,
  Lucky3Winner,
  Lucky3WinRecord,
  LuckyYaroBill,
  LuckyYaroExchangeConfig,
  LuckyYaroInfo,
  PriceQuestion,
  RoundName,
} from './replies'

// Betting

export const CurrentBetTypeAPI = results.post<Lucky3Round, { betType: number }>('/lucky/yaro/current/bet/type')
export const BetTimesConfigAPI = alwaysList(results.get<Lucky3RandomPreset[]>('/lucky/yaro/bet/times/config'))
/**
 * Takes a page query but is typed as a plain list, without page totals. The store uses the first
 * entry as the previous draw, so the order of the reply matters.
 */
export const BetDrawRecordsAPI = alwaysList(results.post<Lucky3DrawRecord[], PageQuery>('/lucky/yaro/bet/draw/records'))
/**
 * The store may call this twice for one price: with 10 joins, 8 wanted lucky envelopes and a limit
 * of 5, it asks with a deduction of 0 to learn the limit, then with 5.
 */
export const BetPriceAPI = results.post<Lucky3BetPriceRule, PriceQuestion>('/lucky/yaro/bet/price')
export const BetRoundAPI = results.post<unknown, BetOrder>('/lucky/yaro/bet/round')

// Envelopes, and lucky envelopes with their exchange

export const EnvelopeBalanceAPI = missingAsZero(
  results.postBare<EnvelopeBalance>('/user/envelope/balance'),
  'residualEnvelope',
)
/**
 * `residualEnvelope` caps the deduction in the store. A 0 there allows none, while null or
 * undefined makes the store fall back to the wanted amount.
 */
export const LuckyYaroInfoAPI = missingAsZero(results.postBare<LuckyYaroInfo>('/lucky/yaro/info'), 'residualEnvelope')

export const LuckyYaroExchangeConfigAPI = results.get<LuckyYaroExchangeConfig>('/lucky/yaro/exchange/config')
/** Resolves to the id of the new bill. */
export const LuckyYaroExchangeAPI = results.post<Id, { coinType: number; quantity: number }>('/lucky/yaro/exchange')
export const LuckyYaroBillPageAPI = results.post<PageResult<LuckyYaroBill>, PageQuery & { operationType: number }>(
  '/lucky/yaro/bill/page',
)
/**
 * Wraps the bare id in the body, so callers don't build it themselves.
 */
export const LuckyYaroBillDetailAPI = (id: Id) =>
  results.post<LuckyYaroBill, { id: Id }>('/lucky/yaro/bill/detail')({ id })

// Home page of the game, records and claims

export const DrawRecordPageAPI = BetDrawRecordsAPI
export const CurrentBetAPI = get<Lucky3Round>('/lucky/yaro/current/bet')
export const BetWinUsersAPI = alwaysList(get<Lucky3Winner[]>('/lucky/yaro/bet/win/users'))
export const BetVisitCacheAPI = post<unknown>('/lucky/yaro/bet/visit/cache')

export const BetRewardCountAPI = post<Lucky3RewardSummary>('/lucky/yaro/bet/reward/count')
export const LuckyYaroRewardWorthAPI = get<Amount>('/lucky/yaro/reward/worth')
export const BetTypeStatisticsAPI = post<Lucky3TypeStatistics, { type?: number }>('/lucky/yaro/bet/type/statistics')

export const BetRecordsAPI = post<PageResult<Lucky3BetRecord>, PageQuery & { betType: number; winStatus?: true }>(
  '/lucky/yaro/bet/records',
)
export const BetDetailAPI = getBy<Lucky3BetDetail>('/lucky/yaro/bet/detail/')
/**
 * Status 0 means "not claimed yet", so passing 0 is not the same as leaving `recordStatus` out.
 */
export const BetWinRecordsAPI = results.post<PageResult<Lucky3WinRecord>, PageQuery & { recordStatus?: number }>(
  '/lucky/yaro/bet/win/records',
)
export const BetWinDetailAPI = post<Lucky3WinDetail, RoundName>('/lucky/yaro/bet/win/detail')

export const BetWinReceiveCheckAPI = get<boolean>('/lucky/yaro/bet/win/receive/check')
export const BetWinReceiveAPI = alwaysList(results.post<Lucky3ClaimItem[], RoundName>('/lucky/yaro/bet/win/receive'))
export const BetWinBatchReceiveAPI = alwaysList(results.post<Lucky3ClaimItem[]>('/lucky/yaro/bet/win/batch/receive'))
