import { controlTexts } from '#common/i18n/controlTexts'
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints, resultEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { language, ready } from './i18n'
import { offlineCover } from './offlineCover'

/**
 * If the server refuses a request, the request rejects with the whole reply, so that callers can read the code and the
 * message.
 */
export const apiClient = createApiClient({
  baseURL: import.meta.env.VITE_API_HOST,
  textsReady: ready,
  headers: () => ({ i18n: ofUser('i18n'), UserAddress: ofUser('address') }),
  silentCodes: [13, 401, 260010],
  messageTime: 500,
  expiredToken: 'empty',
  expiredNotice: (reply) => reply.message,
  quiet401: true,
  silentFailures: true,
  refusal: (reply) => reply,
  noReplyText: () => (offlineCover.isShown ? '' : controlTexts(language()).offline),
})

export const useApi = createUseApi(apiClient)

/** Create request functions that resolve to a ref of the whole reply. */
export const { post, postTo, postBare, get, getBy } = holderEndpoints(useApi)

/** Create request functions that resolve to the result only: `results.post<Row>(path)`. */
export const results = resultEndpoints(apiClient)
