/** Passes a call of a page to the host. Resolves to the answer, or to undefined if the host doesn't answer. */
export type HostCall = (name: string, data: unknown) => Promise<unknown>

/** The window of a page. Host objects and reply functions are global variables in it. */
export type PageWindow = Window & typeof globalThis

export const setUserAgent = (page: PageWindow, userAgent: string) =>
  Object.defineProperty(page.navigator, 'userAgent', { get: () => userAgent, configurable: true })
