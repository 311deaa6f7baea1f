/*
 * Creates the app's API client and derives from it the request makers, such as `post`, with which
 * the endpoints are declared.
 */
import { createApiClient, createUseApi } from '#common/server/createApiClient'
import { holderEndpoints } from '#common/server/endpoints'
import { ofUser } from '#common/session'
import { ready, t } from './i18n'

export const apiClient = createApiClient({
  baseURL: import.meta.env.VITE_API_HOST,
  textsReady: ready,
  // A function, so that the user's language and address are read when the headers are built, not
  // when this module loads.
  headers: () => ({ i18n: ofUser('i18n'), UserAddress: ofUser('address') }),
  silentCodes: [13, 150009, 150012],
  renewsToken: true,
  expiredToken: 'remove',
  noReplyText: () => t('当前网络异常，请切换网络后再试'),
})

export const useApi = createUseApi(apiClient)

export const { post, postTo, postBare, postId, get, getBy } = holderEndpoints(useApi)
