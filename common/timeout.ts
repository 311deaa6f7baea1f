import { RequestFailure } from './server/failure'

/** Resolves after some milliseconds. */
export const pause = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms))

/** Resolves to what `work` resolves to, or to undefined if that takes longer. `work` itself goes on. */
export const withTimeout = <Result>(work: Promise<Result>, ms: number): Promise<Result | undefined> =>
  Promise.race([work, pause(ms)])

/** Like `withTimeout`, but fails if it takes longer. `stop` is then called to end the work. */
export function failAfter<Result>(ms: number, work: Promise<Result>, stop?: () => void): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new RequestFailure(`timeout of ${ms}ms exceeded`))
      stop?.()
    }, ms)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** How long a page waits for the answers that decide its layout. */
export const LAYOUT_TIMEOUT_MS = 1500
