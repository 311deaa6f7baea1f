/*
 * Declares the requests for the user's asset total and for the list of modules, whose entries say
 * whether they are shown.
 */
import { alwaysList, type Amount } from '#common'
import { get, post } from '#shell/server'

export type ModuleCode = 'MODULE_EARN' | 'MODULE_REWARD' | 'MODULE_SWAP' | 'MODULE_CHARGE'

export interface AssetModule {
  moduleCode: ModuleCode
  showStatus: boolean
}

export const user_balance_assets_statistics = post<{ totalAsserts?: Amount }>('/user/balance/assets/statistics')
export const getAssetModule = alwaysList(get<AssetModule[]>('/asset/module/config/list'))
