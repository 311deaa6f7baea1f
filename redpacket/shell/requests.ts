import type { CoinBalance, CoinConfig } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { post } from './server'

/** The tokens offered for a function, or all tokens if its name is empty. `belongId` is a group with tokens of its own. */
export const getCoinList = alwaysList(
  post<CoinConfig[], { functionName: string; belongId?: string }>('/user/coin/list'),
)

export const user_balance_list = post<CoinBalance[], { coinTypes: number[] }>('/user/balance/list')
