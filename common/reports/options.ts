import type { RouteLocationNormalized } from 'vue-router'

export interface ReportOptions {
  /** The address to which reports are sent. If it is empty, nothing is reported and the client isn't loaded. */
  endpoint: string
  /** Adds the client's default personal data, such as the network address. */
  personalData?: boolean
  /** Loads a debugging console into the page. The page set's `index.html` hides it. */
  debugConsole?: () => Promise<{ default: new () => unknown }>
}

/** A page that was opened or an error that happened before the client was loaded. */
export type EarlyEvent = { page: RouteLocationNormalized } | { error: unknown }
