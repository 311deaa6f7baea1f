import type { CoinConfig } from '#common/server/records'
import { listed } from '#common/server/results'
import { post } from './server'

/** The tokens offered for a function, or all for the empty text. */
export const getCoinList = listed(post<CoinConfig[], { functionName: string }>('/user/coin/list'))
