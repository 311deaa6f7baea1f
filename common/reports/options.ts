import type { RouteLocationNormalized } from 'vue-router'

export interface ReportOptions {
  /** Where reports go; without one nothing is reported, and nothing loads. */
  endpoint: string
  /** Adds the client's default personal data, such as the network address. */
  personalData?: boolean
  /** Loads an in-page console beside the reports; the index page hides it. */
  debugConsole?: () => Promise<{ default: new () => unknown }>
}

/** What happened before the client had loaded: it is told in that order, and names each error by its page. */
export type EarlyEvent = { page: RouteLocationNormalized } | { error: unknown }
