import type { Holder } from './createApiClient'

/** Hands a call's result on. A refusal or failure, which the client has shown, changes nothing. */
export async function onResult<Result>(call: Promise<Result | null | undefined>, use: (result: Result) => void) {
  const result = await call.catch(() => undefined)
  if (result !== undefined && result !== null) use(result)
}

/** The same for a call that hands back the whole reply. */
export const onSuccess = <Result>(call: Promise<Holder<Result>>, use: (result: Result) => void) =>
  onResult(
    call.then(({ value: reply }) => (reply?.code === 0 ? reply.result : undefined)),
    use,
  )
