/*
 * Builds the typed request functions for bets, balances and the exchange of lucky envelopes.
 * Loading the module sends nothing: the helpers return functions, and a request starts when one of
 * these is called.
 */
import { listed, type Id, type PageQuery, type PageResult } from '#common'
import { held } from '#shell/held'
import { results } from '#shell/server'
import type {
  BetOrder,
  EnvelopeBalance,
  Lucky3BetPriceRule,
  Lucky3DrawRecord,
  Lucky3RandomPreset,
  Lucky3Round,
  LuckyYaroBill,
  LuckyYaroExchangeConfig,
  LuckyYaroInfo,
  PriceQuestion,
} from './replies'

/** The requests of betting and of the lucky envelopes. Each hands back the result alone. */

const { get, post, postBare } = results

export const CurrentBetTypeAPI = post<Lucky3Round, { betType: number }>('/lucky/yaro/current/bet/type')
export const BetTimesConfigAPI = listed(get<Lucky3RandomPreset[]>('/lucky/yaro/bet/times/config'))
export const BetDrawRecordsAPI = listed(post<Lucky3DrawRecord[], PageQuery>('/lucky/yaro/bet/draw/records'))
export const BetPriceAPI = post<Lucky3BetPriceRule, PriceQuestion>('/lucky/yaro/bet/price')
/**
 * The result is typed `unknown`, so a caller can build on the success of the request but not on
 * any content.
 */
export const BetRoundAPI = post<unknown, BetOrder>('/lucky/yaro/bet/round')

/**
 * Both balances come in a field named `residualEnvelope`, but they are separate: a bet of 10 that
 * uses 4 lucky envelopes lowers the first by 6 and the second by 4.
 */
export const EnvelopeBalanceAPI = held(postBare<EnvelopeBalance>('/user/envelope/balance'), 'residualEnvelope')
export const LuckyYaroInfoAPI = held(postBare<LuckyYaroInfo>('/lucky/yaro/info'), 'residualEnvelope')

export const LuckyYaroExchangeConfigAPI = get<LuckyYaroExchangeConfig>('/lucky/yaro/exchange/config')
/** Answers the id of the new bill. */
export const LuckyYaroExchangeAPI = post<Id, { coinType: number; quantity: number }>('/lucky/yaro/exchange')
export const LuckyYaroBillPageAPI = post<PageResult<LuckyYaroBill>, PageQuery & { operationType: number }>(
  '/lucky/yaro/bill/page',
)
/**
 * Takes the bare id and wraps it into the request body.
 */
export const LuckyYaroBillDetailAPI = (id: Id) => post<LuckyYaroBill, { id: Id }>('/lucky/yaro/bill/detail')({ id })
