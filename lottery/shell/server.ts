import { controlTexts } from '#common/i18n/controlTexts'
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints, resultEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { language, ready } from './i18n'
import { offlineCover } from './offlineCover'

/** A refused call fails with the server's reply, so that callers can read its code and message. */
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

/** Makers of wrappers that hand back the holder of the whole reply. */
export const { post, postTo, postBare, get, getBy } = holderEndpoints(useApi)

/** The same makers for wrappers that hand back only the result: `results.post<Row>(path)`. */
export const results = resultEndpoints(apiClient)
