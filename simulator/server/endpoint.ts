import type { PageQuery, PageResult } from '#common/server/records'
import type { HandlerName, Handlers } from '#common/host/handlers'
import type { World } from './world'

export interface Call<Body> {
  /** What the page sent: the parsed JSON, a form with a file, or plain text. An empty record if it sent nothing. */
  body: Body
  /** The value of `:id` in the path. */
  id: string
  query: URLSearchParams
  /** The address of this server as the page sees it. */
  base: string
}

export interface Endpoint {
  method: 'GET' | 'POST'
  path: string
  answer: (world: World, call: Call<unknown>) => unknown
}

/**
 * Defines an endpoint of the platform server. `path` may end in `/:id`. What `answer` returns becomes the `result` of
 * the reply; a `Response` is sent unchanged. To reply with an error, call `refuse`.
 */
export function endpoint<Body = unknown, Result = unknown>(
  method: Endpoint['method'],
  path: string,
  answer: (world: World, call: Call<Body>) => Result | Promise<Result>,
): Endpoint {
  // The cast is safe: the body comes from our own pages, whose request functions use the same types.
  return { method, path, answer: (world, call) => answer(world, call as Call<Body>) }
}

export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

/** Ends a request with an error code and the message that the user sees. */
export function refuse(code: number, message: string): never {
  throw new Refusal(code, message)
}

/**
 * Returns the part of a long list that was requested. Requests for the record lists of the envelope pages give the
 * number of the part as `pageNo`, all others as `pageNum`.
 */
export function paged<Row>(rows: Row[], query: Partial<PageQuery> & { pageNo?: number }): PageResult<Row> & PageQuery {
  const pageNum = Number(query.pageNum ?? query.pageNo ?? 1)
  const pageSize = Number(query.pageSize ?? 10)
  const list = rows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
  return { list, total: rows.length, pageNum, pageSize }
}

export interface Feature {
  endpoints: Endpoint[]
  /**
   * Buttons in the phone's panel, by label. They do what people at the platform would do, such as approving an order.
   * The returned text is shown as a notice, and so is the message of a refusal.
   */
  operator?: Record<string, (world: World) => string | void>
  /** Runs after each simulated day. */
  daily?: (world: World) => void
  /** Runs when a page subscribes to a destination of the live channel, and again after a reset. */
  onListen?: (world: World, destination: string) => void
  /** Answers host calls that the server takes part in, for example when the phone has signed a transaction. */
  chain?: { [Name in HandlerName]?: (world: World, data: Handlers[Name]['data']) => Handlers[Name]['answer'] }
}

export const feature = (parts: Feature): Feature => parts
