import { navigatorUserAgent } from '../host/platform'

/** The record of a page visit, for the server's statistics. */
export interface VisitLog {
  /** The server's code of the page. */
  funCode: string
  eventCode: 1
  /** In milliseconds. */
  visitTime: number
  /** 1 = Android, 2 = iOS, 0 = other. */
  clientType: 0 | 1 | 2
}

export const visitOf = (funCode: string): VisitLog => ({
  funCode,
  eventCode: 1,
  visitTime: Date.now(),
  clientType: ({ android: 1, ios: 2, other: 0 } as const)[navigatorUserAgent() ?? 'other'],
})
