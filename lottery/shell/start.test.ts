import { expect, it, vi } from 'vitest'
import '#common/pinia'
import { navigation } from './navigation'

const page = globalThis as unknown as Record<string, (text: string) => void>

/** What the host answers, and the name under which the page takes it. */
const answers = {
  getToken: ['getToken', 'token'],
  getApiAddress: ['getApiAddress', ''],
  getUserInfo: ['userInfoCallBack', { i18n: 'en' }],
  hideH5PageNavi: [],
  getPageArgs: ['PageArgsCallBack', { goRankSharePage: 1 }],
} as const

it('opens the page that was asked for within two seconds, also when the server is silent', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  vi.stubGlobal(
    'WebViewJavascriptBridge',
    Object.fromEntries(
      Object.entries(answers).map(([handler, [reply, answer]]) => [
        handler,
        () => {
          if (reply) setTimeout(() => page[reply](JSON.stringify(answer)))
        },
      ]),
    ),
  )
  const openFirst = vi.spyOn(navigation, 'openFirst').mockReturnValue()
  // The questions to the host go out as the module loads.
  const { start } = await import('./start')
  void start()
  await vi.advanceTimersByTimeAsync(2000)
  expect(openFirst).toHaveBeenCalledWith({ path: '/rank', query: {} })
})
