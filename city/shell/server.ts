/*
 * Creates the API client for the City pages and derives the request helpers from it.
 */
import { controlTexts } from '#common/i18n/controlTexts'
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { language, ready } from './i18n'

export const apiClient = createApiClient({
  baseURL: import.meta.env.VITE_API_HOST,
  textsReady: ready,
  // A function, so that the language and address are looked up when it is called, not when this
  // module loads.
  headers: () => ({ i18n: ofUser('i18n'), UserAddress: ofUser('address') }),
  silentCodes: [13, 150009, 150012, 160014],
  renewsToken: true,
  noReplyText: () => controlTexts(language()).offline,
})

export const useApi = createUseApi(apiClient)

export const { post, postTo, postId, get, getBy } = holderEndpoints(useApi)
