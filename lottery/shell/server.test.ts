/*
 * Checks how `apiClient` treats failed replies, with `fetch` and `toast` replaced: what the caller
 * gets, which toast appears and whether the stored token survives.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '#common/notices/toast'
import { apiClient } from './server'

vi.mock(import('#common/notices/toast'), async (original) => ({ ...(await original()), toast: vi.fn() }))

apiClient.open()
beforeEach(() => {
  vi.mocked(toast).mockClear()
  // Code 13 empties the token, so it is set again before each test.
  localStorage.setItem('authtoken', 'mine')
})

/**
 * `status` is the HTTP status, while `code` is the server's own result in the body.
 */
const call = (status: number, code: number) => {
  vi.stubGlobal('fetch', async () => Response.json({ code, message: 'No' }, { status }))
  return apiClient.request({ url: '/lottery/toy/exchange', method: 'POST' })
}
async function said() {
  await new Promise((resolve) => setTimeout(resolve, 5))
  // A toast without a given time is listed as "long".
  return vi.mocked(toast).mock.calls.map(([, time]) => time ?? 'long')
}

it.each([
  { code: 5, notices: [500], token: 'mine' },
  { code: 13, notices: ['long'], token: '' },
  { code: 401, notices: [], token: 'mine' },
  { code: 260010, notices: [], token: 'mine' },
])('rejects with the reply for code $code', async ({ code, notices, token }) => {
  await expect(call(200, code)).rejects.toEqual({ code, message: 'No' })
  expect(await said()).toEqual(notices)
  expect(localStorage.getItem('authtoken')).toBe(token)
})

// The HTTP status decides here: the same code 5 with status 200 rejects and shows a toast.
it('resolves to undefined without a toast for status 401', async () => {
  await expect(call(401, 5)).resolves.toBeUndefined()
  expect(await said()).toEqual([])
})
