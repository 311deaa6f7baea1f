import type { CoinBalance, CoinConfig } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { post } from './server'

/**
 * Loads the tokens that are offered for `functionName`, or all tokens if that is empty. `belongId` is the id of a group with
 * tokens of its own.
 */
export const getCoinList = alwaysList(
  post<CoinConfig[], { functionName: string; belongId?: string }>('/user/coin/list'),
)

export const user_balance_list = post<CoinBalance[], { coinTypes: number[] }>('/user/balance/list')
