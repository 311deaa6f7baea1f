import type { CoinBalance, CoinConfig } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { post } from './server'

/** The tokens offered for a function, or all for the empty text. `belongId` asks for a group's own. */
export const getCoinList = alwaysList(
  post<CoinConfig[], { functionName: string; belongId?: string }>('/user/coin/list'),
)

export const user_balance_list = post<CoinBalance[], { coinTypes: number[] }>('/user/balance/list')
