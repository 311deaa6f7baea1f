import { isKnown, type AmountLike } from '#common/money/amounts'

/**
 * Wraps a request for the user's balances. The server leaves out balances that the user has never had, so missing
 * fields become 0. If the request fails, the wrapped function fails too, since the balance is then unknown, not 0.
 */
export const missingAsZero =
  <Args extends unknown[], Field extends string, Result extends { [Name in Field]?: AmountLike }>(
    wrapper: (...args: Args) => Promise<Result | undefined>,
    ...fields: Field[]
  ) =>
  async (...args: Args): Promise<Result> => {
    const answer = await wrapper(...args)
    const missing = fields.filter((field) => !isKnown(answer?.[field]))
    return { ...answer, ...Object.fromEntries(missing.map((field) => [field, 0])) } as Result
  }
