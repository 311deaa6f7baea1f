import { isRef } from 'vue'
import { silenceFailure } from '../notices/failures'
import type { Holder } from './createApiClient'
import { isEnvelope, RequestFailure, SESSION_EXPIRED } from './failure'

/** What a call brings, whether its wrapper hands back the holder of the whole reply or only the result. */
export type ResultOf<Answer> = Answer extends Holder<infer Result> ? Result | undefined : Answer

const refusal = (reply = { code: SESSION_EXPIRED }) => new RequestFailure('Refused', undefined, reply)

/** The result of a call of any page set. Every other end is a `RequestFailure`, of which the client tells the user. */
export async function resultOf<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer>> {
  const answer: unknown = await call.catch((error: unknown) =>
    Promise.reject(isEnvelope(error) ? refusal(error) : error),
  )
  if (!isRef(answer)) return (answer ?? undefined) as ResultOf<Answer>
  // A holder stays empty only where the session has ended.
  const reply = (answer as Holder<unknown>).value
  if (reply?.code !== 0) throw refusal(reply)
  return (reply.result ?? undefined) as ResultOf<Answer>
}

/** Like `resultOf`, but if the call fails, the user isn't told. */
export const quietly = <Answer>(call: Promise<Answer>) =>
  resultOf(call).catch((failure: unknown) => {
    silenceFailure(failure)
    throw failure
  })

/** For a request that nobody waits for, such as a statistic: if it fails, the user isn't told. */
export const inBackground = (call: Promise<unknown>) => void quietly(call).catch(() => {})

/** Hands a call's result on, if it has one, and tells whether it had. A refusal or failure changes nothing. */
export async function onSuccess<Answer>(call: Promise<Answer>, use: (result: NonNullable<ResultOf<Answer>>) => void) {
  const result = await resultOf(call).catch(() => undefined)
  if (result === undefined || result === null) return false
  use(result)
  return true
}

/** The result of a call for one order or bill. Without a single field it is none, and no page shows a state for it. */
export async function recordOf<Answer>(call: Promise<Answer>): Promise<ResultOf<Answer> | undefined> {
  const result = await resultOf(call)
  return Object.values(result ?? {}).some((field) => field !== null) ? result : undefined
}

/** Whatever is no list counts as an empty one, and a `null` is no row. */
export const listOf = <Row>(value: readonly Row[] | null | undefined | void): NonNullable<Row>[] =>
  Array.isArray(value) ? value.filter((row) => row !== null && row !== undefined) : []

/** For a wrapper whose result is a list: its callers get one whatever the server has sent. */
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

/** The rows of a paged reply. */
export async function rowsOf<Answer>(call: Promise<Answer>): Promise<RowOf<ResultOf<Answer>>[]> {
  const page = (await resultOf(call)) as { list?: RowOf<ResultOf<Answer>>[] } | undefined
  return listOf(page?.list)
}
