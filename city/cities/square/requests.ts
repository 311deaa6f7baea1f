/*
 * Requests the Cities of the square page by page, by `itemType`.
 */
import type { PageQuery, PageResult } from '#common'
import { post } from '#shell/server'
import type { CityRow } from '../requests'

export const citySquare = post<PageResult<CityRow>, PageQuery & { itemType: string | null }>('/city/square/citySquare')
