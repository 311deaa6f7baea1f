const PULL_TIMEOUT_MS = 500

/**
 * Ends the pull-to-refresh animation after half a second, even if the data is still loading. In that case, the user
 * sees no message that the refresh has succeeded.
 */
export const withPullTimeout = (load: () => Promise<unknown>) => () =>
  Promise.race([load(), new Promise((resolve) => setTimeout(resolve, PULL_TIMEOUT_MS, false))])
