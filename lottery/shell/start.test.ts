/*
 * Runs the start sequence against a simulated host and server on a fake clock. The host's answers
 * arrive through global functions, and the test holds back the reply about the boards. It then
 * checks which navigation call follows before and after that reply. The clock and the stubs must
 * be in place before `./start` is imported.
 */
import { expect, it, vi } from 'vitest'
import '#common/pinia'
import { navigation } from './navigation'

const page = globalThis as unknown as Record<string, (text: string) => void>

/**
 * How the simulated host answers each call: the name of the global function that receives the answer, and the answer.
 */
const answers = {
  getToken: ['getToken', 'token'],
  getApiAddress: ['getApiAddress', ''],
  getUserInfo: ['userInfoCallBack', { i18n: 'en' }],
  hideH5PageNavi: [],
  getPageArgs: ['PageArgsCallBack', { goRankSharePage: 1 }],
} as const

it('shows the page in the address until the server says which boards are open, then opens the linked page', async () => {
  vi.useFakeTimers()
  let tellBoards: (reply: Response) => void = () => {}
  const boards = new Promise<Response>((resolve) => (tellBoards = resolve))
  // Requests to other addresses stay pending, so only the reply about the boards can move the
  // start forward.
  vi.stubGlobal('fetch', (address: string) => (address.endsWith('/rank/month/rule') ? boards : new Promise(() => {})))
  vi.stubGlobal(
    'WebViewJavascriptBridge',
    Object.fromEntries(
      Object.entries(answers).map(([handler, [reply, answer]]) => [
        handler,
        () => {
          // `hideH5PageNavi` has an empty entry, so `reply` is undefined and nothing is sent back.
          // The other answers wait until the fake clock advances.
          if (reply) setTimeout(() => page[reply](JSON.stringify(answer)))
        },
      ]),
    ),
  )
  const showPages = vi.spyOn(navigation, 'showPages')
  const openFirst = vi.spyOn(navigation, 'openFirst').mockReturnValue()
  // Importing the module sends the questions to the host.
  const { start } = await import('./start')
  void start()
  await vi.advanceTimersByTimeAsync(1900)
  expect(showPages).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(8000)
  // At 9900 ms in total, the page has been shown once, without the link being opened.
  expect([showPages.mock.calls.length, openFirst.mock.calls.length]).toEqual([1, 0])

  tellBoards(Response.json({ code: 0, result: { dayRankShow: true, weekRankShow: false } }))
  await vi.advanceTimersByTimeAsync(100)
  expect(openFirst).toHaveBeenCalledWith({ path: '/rank/mine', query: {} })
})
