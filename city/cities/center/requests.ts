/*
 * Provides the server call that stops following a City, identified by its id.
 */
import type { Id } from '#common'
import { post } from '#shell/server'

export const cancelFocusCity = post<unknown, { cityId: Id }>('/city/square/cancelFocusCity')
