import { shallowRef, type ShallowRef } from 'vue'
import { tellNoReply, tellReason } from '../notices/failures'
import { TOAST_TIME } from '../notices/toast'
import { getItem, readStored, setItem } from '../storage'
import { failAfter } from '../timeout'
import { isEnvelope, RequestFailure, SESSION_EXPIRED } from './failure'
import type { ApiEnvelope } from './records'

export interface ApiRequest {
  url: string
  method?: string
  /** A record is sent as JSON, a form as a form, a bare id as plain text. */
  data?: unknown
}

/** What a page set's client does in its own way. */
export interface ClientOptions {
  baseURL: string
  /**
   * In milliseconds. None waits for ever: a payment would stay open, and could still leave when the user has long given
   * it up.
   */
  timeout?: number
  /** Headers beside the session token; empty ones are left out. */
  headers?: () => Record<string, string>
  /** Codes whose message is not shown: the page that meets them has its own words. */
  silentCodes: readonly number[]
  /** They are silent in replies with an HTTP error, too. */
  silentFailures?: boolean
  /** How long messages stay. */
  messageTime?: number
  /** Successful replies may renew the session token. */
  renewsToken?: boolean
  /** On an expired session in a successful reply: remove the token, or store an empty one. */
  expiredToken?: 'remove' | 'empty'
  /** What is shown when the session has expired. Without it, a call that fails by it completes with nothing. */
  expiredNotice?: (reply: ApiEnvelope) => string | undefined
  /** An HTTP status 401 completes with nothing, silently. */
  quiet401?: boolean
  /** Turns a refusal into the failure of the call; without it the call completes with the reply. */
  refusal?: (reply: ApiEnvelope) => unknown
  /** Done once the page set's own texts are there: what a failure tells the user waits for them. */
  textsReady: () => Promise<unknown>
  /** The text for a call that got no reply, or none that the server wrote. */
  noReplyText?: () => string
  /** An HTTP error shows that text too, not the server's message. */
  ownFailureText?: boolean
}

export interface ApiClient {
  /** Applies to every later request. */
  baseURL: string
  /** Lets the requests go: until then they wait for the session token and the server's address. */
  open(): void
  /** Completes with the reply's body, or with nothing, or fails, as the page set's rules say. */
  request<Result>(request: ApiRequest): Promise<ApiEnvelope<Result> | undefined>
}

export type Holder<Result> = ShallowRef<ApiEnvelope<Result> | undefined>

export type UseApi = <Result>(
  url: string,
  options: Omit<ApiRequest, 'url'>,
) => {
  response: Holder<Result>
  request: () => Promise<void>
}

/** A gateway writes these where the server behind it gave no answer. Its words, too, don't tell what has been done. */
const UNANSWERED = [502, 504]

/** A photo of 10 MB on a slow line. */
const UPLOAD_TIMEOUT = 300_000

interface Reply {
  /** The session token that the request carried. */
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
    // a page of a proxy, or nothing: a reply without an envelope
  }
  return { newToken: response.headers.get('authtoken'), status: response.status, body: envelope }
}

export function createApiClient(options: ClientOptions): ApiClient {
  const { timeout = 30_000, silentCodes, messageTime } = options
  let isOpen = false
  let opened = () => {}
  const opening = new Promise<void>((resolve) => (opened = resolve))

  /** A token that has been renewed since the request left is not given up for an old one's failure. */
  function giveUpToken(sent: string) {
    if ((getItem('authtoken') ?? '') !== sent) return
    if (options.expiredToken === 'remove') localStorage.removeItem('authtoken')
    if (options.expiredToken === 'empty') setItem('authtoken', '')
  }

  /** Tells the user why the server refused. If the session has expired, its notice comes first. */
  function tellRefusal(failure: unknown, reply: ApiEnvelope, sentToken: string, silent = silentCodes) {
    const message = silent.includes(reply.code) ? undefined : reply.message
    const tellMessage = () => tellReason(failure, message, { duration: messageTime })
    if (reply.code !== SESSION_EXPIRED) return tellMessage()
    giveUpToken(sentToken)
    const notice = options.expiredNotice?.(reply)
    if (!notice) return tellMessage()
    tellReason(failure, notice, { shown: () => setTimeout(tellMessage, TOAST_TIME) })
  }

  function refused(reply: ApiEnvelope, sentToken: string) {
    tellRefusal(reply, reply, sentToken)
    if (options.refusal) throw options.refusal(reply)
    return reply
  }

  function failed({ status, body, sentToken }: Reply) {
    if (options.quiet401 && status === 401) return undefined
    if (body?.code === SESSION_EXPIRED && !options.expiredNotice) return undefined
    // Only a code other than 0 says that nothing was done.
    const refusal = body?.code ? body : undefined
    const failure = new RequestFailure(
      `Request failed with status code ${status}`,
      status,
      UNANSWERED.includes(status) ? undefined : refusal,
    )
    if (!refusal || options.ownFailureText) tellNoReply(failure, options.noReplyText?.())
    else tellRefusal(failure, refusal, sentToken, options.silentFailures ? silentCodes : [])
    throw failure
  }

  async function exchange(request: ApiRequest, signal?: AbortSignal): Promise<Reply> {
    // Without a detour once it is open: a page's requests then leave before the page is drawn.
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
        const limit = request.data instanceof FormData ? UPLOAD_TIMEOUT : timeout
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

/** The request routine of a page set: `request` sends, `response` holds the reply's body once it has come. */
export function createUseApi(client: ApiClient): UseApi {
  return <Result>(url: string, options: Omit<ApiRequest, 'url'>) => {
    const response: Holder<Result> = shallowRef()
    const request = async () => {
      response.value = await client.request<Result>({ url, ...options })
    }
    return { response, request }
  }
}
