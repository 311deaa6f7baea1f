/**
 * Hands one call of a page to the host. The promise ends with the answer; with undefined, the host answers nothing.
 */
export type HostCall = (name: string, data: unknown) => Promise<unknown>

/** The window of a page, in which host objects and reply functions lie under names of their own. */
export type PageWindow = Window & typeof globalThis

export const setUserAgent = (page: PageWindow, userAgent: string) =>
  Object.defineProperty(page.navigator, 'userAgent', { get: () => userAgent, configurable: true })
