import { isKnown, type AmountLike } from '#common/money/amounts'

/**
 * For a wrapper whose result tells what the user holds. The server leaves out what they have never had: once it has
 * answered, that is 0. Only without an answer a holding is unknown.
 */
export const held =
  <Args extends unknown[], Field extends string, Result extends { [Name in Field]?: AmountLike }>(
    wrapper: (...args: Args) => Promise<Result | undefined>,
    ...fields: Field[]
  ) =>
  async (...args: Args): Promise<Result> => {
    const told = await wrapper(...args)
    const missing = fields.filter((field) => !isKnown(told?.[field]))
    return { ...told, ...Object.fromEntries(missing.map((field) => [field, 0])) } as Result
  }
