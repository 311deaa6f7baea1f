import type { LocationQueryRaw } from 'vue-router'
import type { PageArgs } from '../host/records'

export interface Target {
  path: string
  query: LocationQueryRaw
}

/** What to do in place of opening a page at once; it may still name one. */
interface Action {
  (): void | Promise<Target | void>
  /** The path that it will most likely name. */
  likely?: string
}

/** One row of a page set's table: the page to open when its test holds. */
export type DeepLink = (args: PageArgs) => Target | Action | false

/** The number itself or its text; true counts as 1. */
export const equals = (flag: unknown, value: number) => Number(flag) === value

export const isOne = (flag: unknown) => equals(flag, 1)

export const isSet = (flag: unknown) => Boolean(flag)

/** A query value that the host left out is left out. */
export const to = (path: string, query: Record<string, unknown> = {}): Target => ({
  path,
  query: Object.fromEntries(
    Object.entries(query)
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([key, value]) => [key, String(value)]),
  ),
})

/** An action that waits for the server before it names its page. The page's code comes meanwhile. */
export const leadingTo = (likely: string, action: Action): Action => Object.assign(() => action(), { likely })

/** What the first row whose test holds says; no later row is looked at. */
export function firstLink(links: readonly DeepLink[], args: PageArgs): Target | Action | undefined {
  for (const link of links) {
    const found = link(args)
    if (found) return found
  }
}

/** The page that the host asks for, if any. */
export async function findDeepLink(links: readonly DeepLink[], args: PageArgs): Promise<Target | undefined> {
  const found = firstLink(links, args)
  return typeof found === 'function' ? ((await found()) ?? undefined) : found
}
