const PULL_TIMEOUT_MS = 500

/** Ends the pull-to-refresh of a slow load early. It then claims no success. */
export const withPullTimeout = (load: () => Promise<unknown>) => () =>
  Promise.race([load(), new Promise((resolve) => setTimeout(resolve, PULL_TIMEOUT_MS, false))])
