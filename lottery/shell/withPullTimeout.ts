const PULL_TIMEOUT_MS = 500

/**
 * Ends the pull-to-refresh animation after half a second, even if the page is still loading. It then shows no message
 * of success.
 */
export const withPullTimeout = (load: () => Promise<unknown>) => () =>
  Promise.race([load(), new Promise((resolve) => setTimeout(resolve, PULL_TIMEOUT_MS, false))])
