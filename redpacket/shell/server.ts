import { controlTexts } from '#common/i18n/controlTexts'
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { language, ready } from './i18n'

declare global {
  /** Tells which server to use. Set by the host before the page loads. */
  var __CONTAINER_ENV: string | undefined
}

const { VITE_API_HOST, VITE_API_TEST_HOST } = import.meta.env

export const apiClient = createApiClient({
  baseURL: globalThis.__CONTAINER_ENV === 'development' ? VITE_API_TEST_HOST : VITE_API_HOST,
  textsReady: ready,
  timeout: 60_000,
  headers: () => ({ i18n: ofUser('i18n'), UserAddress: ofUser('address') }),
  silentCodes: [13],
  renewsToken: true,
  noReplyText: () => controlTexts(language()).offline,
})

export const useApi = createUseApi(apiClient)

export const { get, getBy, post } = holderEndpoints(useApi)
