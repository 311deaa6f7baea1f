import type { LocationQueryRaw } from 'vue-router'
import type { PageArgs } from '../host/records'

/** The page to open. */
export interface Target {
  path: string
  query: LocationQueryRaw
}

/** What a deep link runs if it does more than open a page. It can resolve to a page that is then opened. */
interface Action {
  (): void | Promise<Target | void>
  /** The path to which it will probably resolve. */
  likely?: string
}

/**
 * A deep link: returns the page that the host asks for by these page arguments, or false if they mean something else. Each
 * page set has a list of them.
 *
 *     (args) => isOne(args.brixBill) && to('/asset/detail', { coinType: 1 })
 */
export type DeepLink = (args: PageArgs) => Target | Action | false

/** Compares a page argument, which may be a number, a text or a boolean, with a number. */
export const equals = (flag: unknown, value: number) => Number(flag) === value

export const isOne = (flag: unknown) => equals(flag, 1)

export const isSet = (flag: unknown) => Boolean(flag)

/** The page with this path and query. Query values that are undefined or null are left out. */
export const to = (path: string, query: Record<string, unknown> = {}): Target => ({
  path,
  query: Object.fromEntries(
    Object.entries(query)
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([key, value]) => [key, String(value)]),
  ),
})

/** An action that waits for the server before it resolves to a page. The code of the `likely` page is loaded meanwhile. */
export const leadingTo = (likely: string, action: Action): Action => Object.assign(() => action(), { likely })

/** The result of the first deep link that applies to these page arguments. */
export function firstLink(links: readonly DeepLink[], args: PageArgs): Target | Action | undefined {
  for (const link of links) {
    const found = link(args)
    if (found) return found
  }
}

/** Resolves to the page that the host asks for, if any. Runs the deep link's action, if it is one. */
export async function findDeepLink(links: readonly DeepLink[], args: PageArgs): Promise<Target | undefined> {
  const found = firstLink(links, args)
  return typeof found === 'function' ? ((await found()) ?? undefined) : found
}
