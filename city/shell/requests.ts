/*
 * Declares the requests that the main store sends, each typed with its result and, where it takes
 * one, its body. They are built on the `post` of `./server`, so they share its client and headers.
 */
import type { Amount, FunctionSwitch, UserTsfInfo } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { post } from './server'

/** The quotas of a City, and how much of each is in use. */
export interface CityEquity {
  cityMediaShowCount: number
  cityMediaCount: number
  normalCityGroupCount: number
  normalGroupRelationCount: number
  superCityGroupCount: number
  superGroupRelationCount: number
  cityCoinRelationCount: number
  alreadyCityCoinRelationCount: number
}

export const brixBalance = post<UserTsfInfo>('/user/tsf/info')
export const coin_price = post<Amount, { coinId: string }>('/coin/price')
export const cityEquity = post<CityEquity, { cityId: string }>('/city/home/cityEquity')
/**
 * The store loops over the rows without a check for null, so the result has to be a list.
 */
export const functionQuery = alwaysList(post<FunctionSwitch[]>('/function/h5/query'))
