import type { UserExtra } from './records'

/** Parses the `extra` text of a user, which has badges, name colour and levels. Returns {} if it is missing or invalid. */
export function readUserExtra(extra: string | null | undefined): UserExtra {
  try {
    const value: unknown = JSON.parse(extra ?? '')
    return value && typeof value === 'object' ? value : {}
  } catch {
    return {}
  }
}
