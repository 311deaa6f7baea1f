/*
 * Runs the API client against a mocked `fetch` and a mocked toast, and checks what it sends, what
 * its calls resolve to or reject with, which text the user sees, and what becomes of the token in
 * `localStorage`. `send` covers the usual case of one request with one reply; tests that need a
 * failing, late or odd reply set up `fetch` themselves. Toasts appear only after a timeout, so
 * tests about texts wait for `moment` before they look.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createApiClient, type ClientOptions } from './createApiClient'
import { RequestFailure } from './failure'
import { segment } from './endpoints'

/**
 * `vi.mock` is moved above the imports, so the mock that its factory uses has to be hoisted too.
 */
const toast = vi.hoisted(() => vi.fn())
vi.mock('../notices/toast', async (original) => ({
  ...(await original<object>()),
  // Passes on the text alone. With the duration as a second argument, the comparisons with lists
  // of texts would fail.
  toast: (text: string) => toast(text),
  TOAST_MS: 0,
}))

/** Waits for the toast, which is shown a moment after the request has ended. */
const moment = () => new Promise((resolve) => setTimeout(resolve, 5))

const answer = (body: unknown, { status = 200, token = '' } = {}) =>
  new Response(JSON.stringify(body), { status, headers: token ? { authtoken: token } : {} })

const fetch = vi.fn<(address: string, request: RequestInit) => Promise<Response>>()

function client(options: Partial<ClientOptions> = {}) {
  const own = createApiClient({ baseURL: 'https://api', silentCodes: [13], textsReady: async () => {}, ...options })
  // Requests wait until `open` has been called, so without this the calls in most tests would
  // never end.
  own.open()
  return own
}

const send = (options: Partial<ClientOptions>, reply: Response) => {
  // The body of a `Response` can be read only once, so a reply made here serves a single request.
  fetch.mockResolvedValue(reply)
  return client(options).request({ url: '/a', method: 'post', data: {} })
}

beforeEach(async () => {
  // Lets a toast that the previous test has left waiting appear now, before the calls are cleared.
  // Otherwise it would count for the next test.
  await moment()
  vi.clearAllMocks()
  vi.stubGlobal('fetch', fetch)
  localStorage.clear()
  localStorage.setItem('authtoken', 'old')
})

it('holds requests back until `open`, and then uses the current address and token', async () => {
  const own = createApiClient({ baseURL: 'https://first', silentCodes: [], textsReady: async () => {} })
  fetch.mockResolvedValue(answer({ code: 0, result: 1 }))
  const call = own.request({ url: '/a', method: 'post', data: { b: 1 } })
  // Gives waiting promise callbacks a turn, so that a request sent too early would be noticed.
  await Promise.resolve()
  expect(fetch).not.toHaveBeenCalled()
  // Address and token change while the call is held back, and both new values must be used. The
  // slash at the end also shows that joining it with `/a` gives one slash, not two.
  own.baseURL = 'https://second/'
  localStorage.setItem('authtoken', 'new')
  own.open()
  await expect(call).resolves.toEqual({ code: 0, result: 1 })
  const [address, request] = fetch.mock.calls[0]
  expect(address).toBe('https://second/a')
  expect(request).toMatchObject({ method: 'POST', body: '{"b":1}' })
  expect((request.headers as Headers).get('authtoken')).toBe('new')
})

describe('the session token', () => {
  it('is renewed by a reply, even if that is a refusal', async () => {
    await send({ renewsToken: true }, answer({ code: 7, message: 'No' }, { token: 'renewed' }))
    expect(localStorage.getItem('authtoken')).toBe('renewed')
  })

  // The token is `old` before each case. After code 13 it is removed, emptied or, without the
  // option, left alone.
  it.each([
    ['remove', null],
    ['empty', ''],
    [undefined, 'old'],
  ] as const)('with `expiredToken` "%s" is %j after code 13', async (expiredToken, left) => {
    await send({ expiredToken }, answer({ code: 13 }))
    expect(localStorage.getItem('authtoken')).toBe(left)
  })

  it('stays if the refused request was sent with an older token', async () => {
    // The token changes while the request is under way: it was sent with `old`, and the refusal
    // arrives when `newer` is stored. A late refusal must not end the newer session.
    fetch.mockImplementation(() => {
      localStorage.setItem('authtoken', 'newer')
      return Promise.resolve(answer({ code: 13 }))
    })
    await client({ expiredToken: 'remove' }).request({ url: '/a' })
    expect(localStorage.getItem('authtoken')).toBe('newer')
  })
})

describe('messages', () => {
  it.each([
    ['a refusal', { code: 5, message: 'Too much' }, 200, {}, ['Too much']],
    ['a silent code', { code: 13, message: 'Expired' }, 200, {}, []],
    ['a refusal without a text', { code: 5 }, 200, {}, []],
    ['an error status', { code: 5, message: 'Broken' }, 500, {}, ['Broken']],
    [
      'an expired session with a notice',
      { code: 13, message: 'x' },
      200,
      { expiredNotice: () => 'Sign in' },
      ['Sign in'],
    ],
  ])('after %s', async (_title, body, status, options, shown) => {
    // The case with status 500 rejects. That is ignored here, since only the toasts matter.
    await send(options, answer(body, { status })).catch(() => {})
    await moment()
    expect(toast.mock.calls.flat()).toEqual(shown)
  })

  it('after a request without a reply', async () => {
    fetch.mockRejectedValue(new TypeError('Failed to fetch'))
    await expect(client({ noReplyText: () => 'Offline' }).request({ url: '/a' })).rejects.toBeInstanceOf(RequestFailure)
    await moment()
    expect(toast).toHaveBeenCalledWith('Offline')
  })
})

describe('outcomes', () => {
  it('resolves to the reply of a refusal, or rejects with what `refusal` returns', async () => {
    const body = { code: 5, message: 'No' }
    await expect(send({}, answer(body))).resolves.toEqual(body)
    await expect(send({ refusal: (reply) => reply }, answer(body))).rejects.toEqual(body)
  })

  // Neither case rejects despite the error status, so callers have to expect `undefined` instead
  // of a reply.
  it('resolves to undefined for an expired session with an error status, and for a quiet 401', async () => {
    await expect(send({}, answer({ code: 13 }, { status: 403 }))).resolves.toBeUndefined()
    await expect(send({ quiet401: true }, answer({}, { status: 401 }))).resolves.toBeUndefined()
  })

  // The body is the same in both cases, but with 504 the failure must not carry it as the server's
  // reply.
  it.each([
    [400, { code: 5 }],
    [504, undefined],
  ])('rejects with status %i and the reply %j', async (status, reply) => {
    await expect(send({}, answer({ code: 5 }, { status }))).rejects.toMatchObject({ status, reply })
  })

  it('rejects after the timeout', async () => {
    // This promise never settles, so only the client's own timeout of 5 ms can end the call.
    fetch.mockReturnValue(new Promise(() => {}))
    await expect(client({ timeout: 5 }).request({ url: '/a' })).rejects.toThrow('timeout of 5ms exceeded')
  })

  it('rejects if a successful response has no valid reply', async () => {
    // The status is 200 by default, so it is only the body, which isn't JSON, that makes the call
    // fail.
    fetch.mockResolvedValue(new Response('<html>'))
    await expect(client().request({ url: '/a' })).rejects.toBeInstanceOf(RequestFailure)
  })
})

it('encodes an id as a single path segment', () => {
  expect(segment('a/../b?c#d')).toBe('a%2F..%2Fb%3Fc%23d')
  // Encoding leaves `..` as it is, and in an address it would lead to the parent path, so it has
  // to be refused.
  expect(() => segment('..')).toThrow(RangeError)
})
