/*
 * Sets up the API client and derives from it the `post` functions with which requests are defined.
 */
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { ready, t } from './i18n'

export const apiClient = createApiClient({
  baseURL: import.meta.env.VITE_API_HOST,
  textsReady: ready,
  timeout: 60_000,
  headers: () => ({ UserAddress: ofUser('address') }),
  silentCodes: [401],
  messageTime: 500,
  expiredToken: 'empty',
  // A function, since the texts may not be loaded yet when this module runs.
  expiredNotice: () => t('DLGQ'),
  quiet401: true,
  silentFailures: true,
  noReplyText: () => t('网络异常，请稍后重试'),
})

export const useApi = createUseApi(apiClient)

export const { post, postTo } = holderEndpoints(useApi)
