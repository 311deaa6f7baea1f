/*
 * Sets up the API client of this page set and derives the request functions from it.
 */
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { RequestFailure } from '#common/server/failure'
import { holderEndpoints, resultEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { ready, t } from './i18n'

export const apiClient = createApiClient({
  baseURL: import.meta.env.VITE_API_HOST,
  textsReady: ready,
  headers: () => ({ i18n: ofUser('i18n') || 'en', 'Build-Time': __BUILD_TIME__ }),
  silentCodes: [13, 150009, 150012],
  renewsToken: true,
  // The message holds the whole reply as JSON, so code that has just the `Error` can still parse
  // out `code` and `message`.
  refusal: (reply) => new RequestFailure(JSON.stringify(reply), 200, reply),
  noReplyText: () => t('网络异常，请稍后重试'),
  ownFailureText: true,
})

export const { get, getBy, post, postTo } = resultEndpoints(apiClient)
/** Makes request functions that return the whole reply, and not only its result. */
export const holders = holderEndpoints(createUseApi(apiClient))
