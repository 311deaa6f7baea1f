import { shallowRef, type ShallowRef } from 'vue'
import { tellNoReply, tellReason } from '../notices/failures'
import { TOAST_MS } from '../notices/toast'
import { getItem, readStored, setItem } from '../storage'
import { failAfter } from '../timeout'
import { isEnvelope, RequestFailure, SESSION_EXPIRED } from './failure'
import type { ApiEnvelope } from './records'

export interface ApiRequest {
  url: string
  method?: string
  /** The body: objects are sent as JSON, `FormData` as a form, ids as plain text. */
  data?: unknown
}

/** How the client of a page set differs from the others. */
export interface ClientOptions {
  baseURL: string
  /**
   * The timeout of requests, in milliseconds. Every request needs one: otherwise a payment could stay pending, and still be
   * sent long after the user has given it up.
   */
  timeout?: number
  /** Headers beside the session token. Empty ones are left out. */
  headers?: () => Record<string, string>
  /** Codes whose message is not shown, because the pages have texts of their own for them. */
  silentCodes: readonly number[]
  /** Applies `silentCodes` to replies with an HTTP error status, too. */
  silentFailures?: boolean
  /** How long the server's messages are shown, in milliseconds. */
  messageTime?: number
  /** Takes a new session token from successful replies, too, and not only from failed ones. */
  renewsToken?: boolean
  /**
   * Whether the stored token is removed or set to '' when the session has expired. By default, it stays. It also stays after
   * replies with an HTTP error status, unless there is an `expiredNotice`.
   */
  expiredToken?: 'remove' | 'empty'
  /** The text that is shown when the session has expired, before the server's message. */
  expiredNotice?: (reply: ApiEnvelope) => string | undefined
  /** Lets requests with HTTP status 401 resolve to undefined, without a message. */
  quiet401?: boolean
  /** Creates the error with which refused requests reject. By default, they resolve to the reply. */
  refusal?: (reply: ApiEnvelope) => unknown
  /** Resolves once the texts of the page set are loaded. Messages about failures wait for it. */
  textsReady: () => Promise<unknown>
  /** The text for requests without a reply, or with an error page instead of one. */
  noReplyText?: () => string
  /** Shows `noReplyText` after every HTTP error, instead of the server's message. */
  ownFailureText?: boolean
}

export interface ApiClient {
  /** The server's address. A change applies to all requests that are sent later. */
  baseURL: string
  /** Starts to send requests. Until then, they wait for the session token and the server's address. */
  open(): void
  /** Sends a request. `createApiClient` says how it ends. */
  request<Result>(request: ApiRequest): Promise<ApiEnvelope<Result> | undefined>
}

/**
 * Holds the whole reply of a request. After a request that didn't fail, the holder is empty only if the session has
 * expired.
 */
export type Holder<Result> = ShallowRef<ApiEnvelope<Result> | undefined>

export type UseApi = <Result>(
  url: string,
  options: Omit<ApiRequest, 'url'>,
) => {
  response: Holder<Result>
  request: () => Promise<void>
}

/**
 * The status codes that a gateway sends if the server behind it hasn't answered. Such a reply doesn't say what the server has
 * done.
 */
const GATEWAY_ERRORS = [502, 504]

/** The timeout of uploads: enough for a photo of 10 MB on a slow connection. */
const UPLOAD_TIMEOUT_MS = 300_000

interface Reply {
  /** The session token with which the request was sent. */
  sentToken: string
  newToken: string | null
  status: number
  body: ApiEnvelope | undefined
}

function bodyOf(data: unknown): { body?: BodyInit; type?: string } {
  if (data === undefined) return {}
  if (data instanceof FormData) return { body: data }
  if (typeof data === 'object') return { body: JSON.stringify(data), type: 'application/json' }
  return { body: String(data), type: 'text/plain' }
}

async function send(address: string, { method = 'GET', data }: ApiRequest, headers: Headers, signal?: AbortSignal) {
  const verb = method.toUpperCase()
  const { body, type } = verb === 'GET' ? {} : bodyOf(data)
  if (type) headers.set('Content-Type', type)
  const response = await fetch(address, { method: verb, headers, body, signal })
  const text = await response.text()
  let envelope: ApiEnvelope | undefined
  try {
    const value: unknown = JSON.parse(text)
    if (isEnvelope(value)) envelope = value
  } catch {
    // The body is empty, or the error page of a proxy.
  }
  return { newToken: response.headers.get('authtoken'), status: response.status, body: envelope }
}

/**
 * Creates the HTTP client of a page set. A request ends in one of these ways:
 *
 * - **Success:** resolves to the reply.
 * - **Refused** (a code other than 0): shows the server's message. Resolves to the reply, or rejects with `refusal(reply)`;
 *   with an HTTP error status, rejects with a `RequestFailure` that has the `reply`.
 * - **No valid reply:** shows `noReplyText` and rejects with a `RequestFailure` without a `reply`. Nobody knows then whether
 *   the server has carried out the request.
 * - **Expired session or status 401:** depends on `expiredNotice` and `quiet401`. Resolves to undefined if the page set
 *   doesn't treat it as a refusal.
 *
 * Messages appear as toasts, through `tellReason` and `tellNoReply`. Pages can silence them by `silenceFailure`.
 */
export function createApiClient(options: ClientOptions): ApiClient {
  const { timeout = 30_000, silentCodes, messageTime } = options
  let isOpen = false
  let opened = () => {}
  const opening = new Promise<void>((resolve) => (opened = resolve))

  /** Drops the expired token, unless it has been renewed since the request was sent. */
  function dropToken(sent: string) {
    if ((getItem('authtoken') ?? '') !== sent) return
    if (options.expiredToken === 'remove') localStorage.removeItem('authtoken')
    if (options.expiredToken === 'empty') setItem('authtoken', '')
  }

  /** Shows why the server has refused. If the session has expired, `expiredNotice` is shown first. */
  function tellRefusal(failure: unknown, reply: ApiEnvelope, sentToken: string, silent = silentCodes) {
    const message = silent.includes(reply.code) ? undefined : reply.message
    const tellMessage = () => tellReason(failure, message, { duration: messageTime })
    if (reply.code !== SESSION_EXPIRED) return tellMessage()
    dropToken(sentToken)
    const notice = options.expiredNotice?.(reply)
    if (!notice) return tellMessage()
    tellReason(failure, notice, { afterwards: () => setTimeout(tellMessage, TOAST_MS) })
  }

  function refused(reply: ApiEnvelope, sentToken: string) {
    tellRefusal(reply, reply, sentToken)
    if (options.refusal) throw options.refusal(reply)
    return reply
  }

  function failed({ status, body, sentToken }: Reply) {
    if (options.quiet401 && status === 401) return undefined
    if (body?.code === SESSION_EXPIRED && !options.expiredNotice) return undefined
    // Only a reply with a code other than 0 is a refusal. Otherwise, the server may have carried out the request.
    const refusal = body?.code ? body : undefined
    const failure = new RequestFailure(
      `Request failed with status code ${status}`,
      status,
      GATEWAY_ERRORS.includes(status) ? undefined : refusal,
    )
    if (!refusal || options.ownFailureText) tellNoReply(failure, options.noReplyText?.())
    else tellRefusal(failure, refusal, sentToken, options.silentFailures ? silentCodes : [])
    throw failure
  }

  async function exchange(request: ApiRequest, signal?: AbortSignal): Promise<Reply> {
    // Don't await anything once the client is open, so that the page's requests are sent before the page is rendered.
    if (!isOpen) await opening
    const sentToken = getItem('authtoken') ?? ''
    const headers = new Headers()
    const session = { authtoken: readStored('authtoken'), ...options.headers?.() }
    for (const [name, value] of Object.entries(session)) if (value) headers.set(name, value)
    // The host's address may end in a slash.
    const address = client.baseURL.replace(/\/+$/, '') + request.url
    return { sentToken, ...(await send(address, request, headers, signal)) }
  }

  const client: ApiClient = {
    baseURL: options.baseURL,
    open() {
      isOpen = true
      opened()
    },

    async request<Result>(request: ApiRequest) {
      const abort = typeof AbortController === 'undefined' ? undefined : new AbortController()
      let reply
      try {
        const limit = request.data instanceof FormData ? UPLOAD_TIMEOUT_MS : timeout
        reply = await failAfter(limit, exchange(request, abort?.signal), () => abort?.abort())
      } catch (error) {
        await options.textsReady()
        const failure = error instanceof RequestFailure ? error : new RequestFailure('Network Error')
        tellNoReply(failure, options.noReplyText?.())
        throw failure
      }
      const { status, newToken, body } = reply
      const succeeded = status >= 200 && status < 300
      if (newToken && (!succeeded || options.renewsToken)) setItem('authtoken', newToken)
      if (!succeeded || body?.code !== 0) await options.textsReady()
      if (!succeeded || !body) return failed(reply) as undefined
      return (body.code === 0 ? body : refused(body, reply.sentToken)) as ApiEnvelope<Result>
    },
  }
  return client
}

/**
 * Creates the `useApi` of a page set, on which its request wrappers are built.
 *
 *     const { response, request } = useApi<Rule>('/rule', { method: 'GET' })
 *     await request()    // response.value now has the whole reply
 */
export function createUseApi(client: ApiClient): UseApi {
  return <Result>(url: string, options: Omit<ApiRequest, 'url'>) => {
    const response: Holder<Result> = shallowRef()
    const request = async () => {
      response.value = await client.request<Result>({ url, ...options })
    }
    return { response, request }
  }
}
