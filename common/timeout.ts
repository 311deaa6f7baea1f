/** Resolves after some milliseconds. */
export const pause = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms))

/** Resolves to what `work` resolves to, or to undefined if that takes longer. `work` itself goes on. */
export const withTimeout = <Result>(work: Promise<Result>, ms: number): Promise<Result | undefined> =>
  Promise.race([work, pause(ms)])
