import { isRef } from 'vue'
import { silenceFailure } from '../notices/failures'
import type { Holder } from './createApiClient'
import { isEnvelope, RequestFailure, SESSION_EXPIRED } from './failure'

/** The type of a request's result, whether its wrapper resolves to the holder of the whole reply or to the result. */
export type ResultOf<Answer> = Answer extends Holder<infer Result> ? Result | undefined : Answer

const refusal = (reply = { code: SESSION_EXPIRED }) => new RequestFailure('Refused', undefined, reply)

/**
 * Resolves to the result of a request, made by either kind of wrapper. If the server refuses or doesn't answer, it rejects
 * with a `RequestFailure`. The client shows the reason to the user, so callers don't have to.
 *
 *     const rule = await resultOf(getRule())
 */
export async function resultOf<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>> {
  const answer: unknown = await call.catch((error: unknown) =>
    Promise.reject(isEnvelope(error) ? refusal(error) : error),
  )
  if (!isRef(answer)) return (answer ?? undefined) as ResultOf<Answer>
  // A holder is empty only if the session has expired.
  const reply = (answer as Holder<unknown>).value
  if (reply?.code !== 0) throw refusal(reply)
  return (reply.result ?? undefined) as ResultOf<Answer>
}

/** Like `resultOf`, but shows no message if the request fails. For requests that the user hasn't asked for. */
export const quietly = <Answer>(call: Promise<Answer>) =>
  resultOf(call).catch((failure: unknown) => {
    silenceFailure(failure)
    throw failure
  })

/** For requests whose outcome doesn't matter, such as statistics. Shows no message if they fail. */
export const inBackground = (call: Promise<unknown>) => void quietly(call).catch(() => {})

/**
 * Calls `use` with the result of a request, if it succeeds and has one. Resolves to whether `use` was called. Never rejects.
 */
export async function onSuccess<Answer>(call: Promise<Answer>, use: (result: NonNullable<ResultOf<Answer>>) => void) {
  const result = await resultOf(call).catch(() => undefined)
  if (result === undefined || result === null) return false
  use(result)
  return true
}

/** Like `resultOf`, for a single order or bill. Resolves to undefined if all fields are missing: there is no such order. */
export async function recordOf<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer> | undefined> {
  const result = await resultOf(call)
  return Object.values(result ?? {}).some((field) => field !== null) ? result : undefined
}

/** Returns the list without empty rows, or an empty list if the server has sent something else. */
export const listOf = <Row>(value: readonly Row[] | null | undefined | void): NonNullable<Row>[] =>
  Array.isArray(value) ? value.filter((row) => row !== null && row !== undefined) : []

/**
 * Makes sure that the result of a request wrapper is a list, whatever the server sends.
 *
 *     export const getCoins = alwaysList(get<Coin[]>('/coins'))
 */
export function alwaysList<Args extends unknown[], Answer extends Holder<unknown[]> | unknown[] | undefined>(
  wrapper: (...args: Args) => Promise<Answer>,
) {
  return async (...args: Args): Promise<NonNullable<Answer>> => {
    const answer: unknown = await wrapper(...args)
    if (!isRef(answer)) return listOf(answer as unknown[]) as NonNullable<Answer>
    const reply = (answer as Holder<unknown[]>).value
    if (reply?.code === 0) reply.result = listOf(reply.result)
    return answer as unknown as NonNullable<Answer>
  }
}

type RowOf<Page> = Page extends { list?: readonly (infer Row)[] | null } ? NonNullable<Row> : never

/** Resolves to the rows of one page of a list. For the `load` of `usePagedList`. */
export async function rowsOf<Answer>(call: Promise<Answer>): Promise<RowOf<ResultOf<Answer>>[]> {
  const page = (await resultOf(call)) as { list?: RowOf<ResultOf<Answer>>[] } | undefined
  return listOf(page?.list)
}
