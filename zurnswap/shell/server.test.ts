/*
 * Checks what the API client returns and which notices it shows when the server refuses a request,
 * using a stubbed `fetch` and a fake clock.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { TOAST_MS, toast } from '#common/notices/toast'
import { inBackground } from '#common/server/results'
import { ready } from './i18n'
import { apiClient, post } from './server'

// Only `toast` is replaced; `TOAST_MS` keeps its real value.
vi.mock(import('#common/notices/toast'), async (original) => ({ ...(await original()), toast: vi.fn() }))

apiClient.open()
// The token is stored anew for each test, since code 13 empties it.
beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(toast).mockClear()
  localStorage.setItem('authtoken', 'mine')
  return ready()
})

const call = (status: number, code: number) => {
  vi.stubGlobal('fetch', async () => Response.json({ code, message: 'No' }, { status }))
  return apiClient.request({ url: '/listing/coin', method: 'POST' })
}
const said = () => vi.mocked(toast).mock.calls

// Code 401 is among the client's `silentCodes`, so it gives no notice. The 500 is the client's
// `messageTime`.
it.each([
  { code: 5, notices: [['No', 500]], token: 'mine' },
  { code: 401, notices: [], token: 'mine' },
  {
    code: 13,
    notices: [
      ['登錄已過期', undefined],
      ['No', 500],
    ],
    token: '',
  },
])('returns a refusal with code $code to the caller', async ({ code, notices, token }) => {
  expect(await call(200, code)).toEqual({ code, message: 'No' })
  // Moves past the length of one toast, so that notices delayed until then are counted too.
  await vi.advanceTimersByTimeAsync(TOAST_MS + 1)
  expect(said()).toEqual(notices)
  expect(localStorage.getItem('authtoken')).toBe(token)
})

it('returns undefined and shows no message when the status is 401', async () => {
  expect(await call(401, 5)).toBeUndefined()
  expect(said()).toEqual([])
})

it('says nothing of an expired session where nobody has asked', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ code: 13, message: 'No' }))
  inBackground(post('/visit/addLog')({}))
  await vi.advanceTimersByTimeAsync(TOAST_MS + 1)
  expect(said()).toEqual([])
})
