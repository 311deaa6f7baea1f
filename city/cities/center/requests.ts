import type { Id } from '#common'
import { post } from '#shell/server'

export const cancelFocusCity = post<unknown, { cityId: Id }>('/city/square/cancelFocusCity')

/** A user has few Cities: one page holds them all. */
export const EVERY_CITY = { pageNum: 1, pageSize: 10_000 }
