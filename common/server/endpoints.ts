import type { ApiClient, Holder, UseApi } from './createApiClient'
import { RequestFailure, SESSION_EXPIRED } from './failure'
import type { Id } from './records'

/** An id, code or address as one segment of a path, so that it can never lead to another endpoint. */
export function segment(value: Id | boolean): string {
  const text = String(value)
  // Web addresses resolve these two even when they are encoded.
  if (text === '.' || text === '..') throw new RangeError(`"${text}" is no id`)
  return encodeURIComponent(text)
}

/** Makers for wrappers that hand back the holder with the whole reply. */
export function holderEndpoints(useApi: UseApi) {
  async function send<Result>(method: string, url: string, data?: unknown): Promise<Holder<Result>> {
    const { response, request } = useApi<Result>(url, { method, data })
    await request()
    return response
  }
  return {
    /** Sends the caller's record. */
    post:
      <Result, Body extends object = Record<string, never>>(path: string) =>
      async (body: Body) =>
        send<Result>('POST', path, body),
    /** Sends the caller's record to the path of an id. */
    postTo:
      <Result, Body extends object = Record<string, never>>(prefix: string) =>
      async (id: Id, body: Body) =>
        send<Result>('POST', prefix + segment(id), body),
    /** Sends nothing; the id, where there is one, goes into the path. */
    postBare:
      <Result>(path: string) =>
      async (id?: Id) =>
        send<Result>('POST', id === undefined ? path : path + segment(id)),
    /** Sends the id in the path and again as the body. */
    postId:
      <Result>(prefix: string) =>
      async (id: Id) =>
        send<Result>('POST', prefix + segment(id), id),
    get:
      <Result>(path: string) =>
      async () =>
        send<Result>('GET', path),
    getBy:
      <Result>(prefix: string) =>
      async (id: Id | boolean) =>
        send<Result>('GET', prefix + segment(id)),
  }
}

/** Makers for wrappers that hand back only the `result` of a successful reply. */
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
