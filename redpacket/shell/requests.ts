import type { CoinBalance, CoinConfig, Id } from '../../common/server/records'
import { post } from './server'

/** Every token, or those that one group offers for its envelopes. */
export type CoinQuery = { functionName: '' } | { functionName: 'redPacketGroup'; belongId: Id }

export const getCoinList = post<CoinConfig[], CoinQuery>('/user/coin/list')
export const user_balance_list = post<CoinBalance[], { coinTypes: number[] }>('/user/balance/list')
