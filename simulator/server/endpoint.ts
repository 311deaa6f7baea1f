import type { PageQuery, PageResult } from '#common/server/records'
import type { HandlerName, Handlers } from '#common/host/handlers'
import type { World } from './world'

export interface Call<Body> {
  /** What the page sent: the JSON record, a form with a file, or the plain text. An empty record when it sent nothing. */
  body: Body
  /** The value that stands for `:id` in the path. */
  id: string
  query: URLSearchParams
  /** The address under which the page reaches this server. */
  base: string
}

export interface Endpoint {
  method: 'GET' | 'POST'
  path: string
  answer: (world: World, call: Call<unknown>) => unknown
}

/**
 * One endpoint of the platform server. `path` may end in `/:id`. What `answer` returns becomes the reply's `result`;
 * a refusal is thrown by `refuse`. A `Response` goes out as it is.
 */
export function endpoint<Body = unknown, Result = unknown>(
  method: Endpoint['method'],
  path: string,
  answer: (world: World, call: Call<Body>) => Result | Promise<Result>,
): Endpoint {
  // The body comes from our own pages, whose wrappers are typed with the same records.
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

/** Ends a call with a code of the server and the text that the user is to read. */
export function refuse(code: number, message: string): never {
  throw new Refusal(code, message)
}

/** The page of `rows` that was asked for. The record lists of the envelope pages count with `pageNo`. */
export function paged<Row>(rows: Row[], query: Partial<PageQuery> & { pageNo?: number }): PageResult<Row> & PageQuery {
  const pageNum = Number(query.pageNum ?? query.pageNo ?? 1)
  const pageSize = Number(query.pageSize ?? 10)
  const list = rows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
  return { list, total: rows.length, pageNum, pageSize }
}

export interface Feature {
  endpoints: Endpoint[]
  /**
   * What people do at the platform's desks, by the text of the button in the phone's panel.
   * A returned text is shown to the person who pressed it, and so is a refusal.
   */
  operator?: Record<string, (world: World) => string | void>
  /** What happens by itself once a day has passed. */
  daily?: (world: World) => void
  /** A page has subscribed to a destination of the live channel, or listens to it as the world is reset. */
  onListen?: (world: World, destination: string) => void
  /** Answers of the phone that come from a chain: what is sent there arrives here, and the other way round. */
  chain?: { [Name in HandlerName]?: (world: World, data: Handlers[Name]['data']) => Handlers[Name]['answer'] }
}

export const feature = (parts: Feature): Feature => parts
