/*
 * Runs the API client against a stubbed `fetch` and checks which failures become errors and
 * toasts, and which headers go out.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '#common/notices/toast'
import { ready } from './i18n'
import { apiClient } from './server'

// The other exports stay real; `toast` alone is replaced, so that its calls can be read.
vi.mock(import('#common/notices/toast'), async (original) => ({ ...(await original()), toast: vi.fn() }))

apiClient.open()
beforeEach(() => {
  vi.mocked(toast).mockClear()
  return ready()
})

/**
 * The stub stays in place after the call, so the last test can read the headers from it.
 */
const call = (fetch: () => Promise<Response>) => {
  vi.stubGlobal('fetch', vi.fn(fetch))
  return apiClient.request({ url: '/finance/redeem/usdt/config' })
}
/**
 * A toast may come after the rejection. Without this wait, an empty list would prove nothing.
 */
async function shownToasts() {
  await new Promise((resolve) => setTimeout(resolve, 5))
  return vi.mocked(toast).mock.calls.map(([text]) => text)
}

it.each([
  { code: 5, notices: ['No'] },
  { code: 13, notices: [] },
  { code: 150012, notices: [] },
])(
  'a reply with code $code rejects with the reply as the error message, and shows $notices',
  async ({ code, notices }) => {
    const failure = await call(async () => Response.json({ code, message: 'No' })).catch((error: Error) => error)
    expect(JSON.parse((failure as Error).message)).toEqual({ code, message: 'No' })
    expect(await shownToasts()).toEqual(notices)
  },
)

// The server's own text, here 'stack trace', must not reach the user when the HTTP status is an
// error.
it.each([
  ['an HTTP error', async () => Response.json({ code: 5, message: 'stack trace' }, { status: 500 })],
  ['no reply', () => Promise.reject(new TypeError('Failed to fetch'))],
])('shows its own text for %s', async (_failure, fetch) => {
  await expect(call(fetch)).rejects.toThrow()
  expect(await shownToasts()).toEqual(['Network error, please try again later'])
})

it('sends the language and the build time to the server', async () => {
  // The stored word 'undefined' must count as no language, so 'en' is sent.
  localStorage.setItem('i18n', 'undefined')
  await call(async () => Response.json({ code: 0 }))
  const headers = vi.mocked(fetch).mock.calls[0][1]?.headers as Headers
  expect(headers.get('i18n')).toBe('en')
  expect(headers.get('Build-Time')).toMatch(/^\d{4}\/\d\d\/\d\d \d\d:\d\d:\d\d$/)
})
