import type { UserExtra } from './records'

/** The badges, name colour and levels in a user's `extra` text, of host or server. Empty when it can't be read. */
export function readUserExtra(extra: string | null | undefined): UserExtra {
  try {
    const value: unknown = JSON.parse(extra ?? '')
    return value && typeof value === 'object' ? value : {}
  } catch {
    return {}
  }
}
