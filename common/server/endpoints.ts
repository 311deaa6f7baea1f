import type { ApiClient, Holder, UseApi } from './createApiClient'
import { RequestFailure, SESSION_EXPIRED } from './failure'
import type { Id } from './records'

/** Encodes an id, code or address as a single path segment, so that it can't change the endpoint. */
export function segment(value: Id | boolean): string {
  const text = String(value)
  // Browsers resolve "." and ".." in a path even if they are encoded.
  if (text === '.' || text === '..') throw new RangeError(`"${text}" is no id`)
  return encodeURIComponent(text)
}

/**
 * Returns functions that create request wrappers. Such a wrapper sends its request and resolves to the holder of the reply.
 *
 *     export const getRule = get<Rule>('/rule')
 *     export const withdrawDetail = getBy<Withdrawal>('/withdraw/')    // withdrawDetail(id)
 */
export function holderEndpoints(useApi: UseApi) {
  async function send<Result>(method: string, url: string, data?: unknown): Promise<Holder<Result>> {
    const { response, request } = useApi<Result>(url, { method, data })
    await request()
    return response
  }
  return {
    /** The wrapper takes the body. */
    post:
      <Result, Body extends object = Record<string, never>>(path: string) =>
      async (body: Body) =>
        send<Result>('POST', path, body),
    /** The wrapper takes an id, which is appended to the path, and the body. */
    postTo:
      <Result, Body extends object = Record<string, never>>(prefix: string) =>
      async (id: Id, body: Body) =>
        send<Result>('POST', prefix + segment(id), body),
    /** For requests without a body. The wrapper may take an id, which is appended to the path. */
    postBare:
      <Result>(path: string) =>
      async (id?: Id) =>
        send<Result>('POST', id === undefined ? path : path + segment(id)),
    /** The wrapper takes an id, which is appended to the path and sent as the body, too. */
    postId:
      <Result>(prefix: string) =>
      async (id: Id) =>
        send<Result>('POST', prefix + segment(id), id),
    get:
      <Result>(path: string) =>
      async () =>
        send<Result>('GET', path),
    /** The wrapper takes an id, which is appended to the path. */
    getBy:
      <Result>(prefix: string) =>
      async (id: Id | boolean) =>
        send<Result>('GET', prefix + segment(id)),
  }
}

/** Like `holderEndpoints`, but the wrappers resolve to the `result` of the reply. */
export function resultEndpoints(client: ApiClient) {
  async function send<Result>(method: string, url: string, data?: unknown): Promise<Result | undefined> {
    const reply = await client.request<Result>({ url, method, data })
    if (!reply) throw new RequestFailure('The session has ended', undefined, { code: SESSION_EXPIRED })
    return reply.result
  }
  return {
    post:
      <Result, Body extends object = Record<string, never>>(path: string) =>
      async (body: Body) =>
        send<Result>('POST', path, body),
    postTo:
      <Result>(prefix: string) =>
      async (id: Id) =>
        send<Result>('POST', prefix + segment(id), {}),
    postBare:
      <Result>(path: string) =>
      async (id?: Id) =>
        send<Result>('POST', id === undefined ? path : path + segment(id)),
    get:
      <Result>(path: string) =>
      async () =>
        send<Result>('GET', path),
    getBy:
      <Result>(prefix: string) =>
      async (id: Id) =>
        send<Result>('GET', prefix + segment(id)),
  }
}
