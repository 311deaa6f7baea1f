const PULL_TIMEOUT_MS = 500

/** Ends the pull-to-refresh animation early if the load is slow, without a message of success. */
export const withPullTimeout = (load: () => Promise<unknown>) => () =>
  Promise.race([load(), new Promise((resolve) => setTimeout(resolve, PULL_TIMEOUT_MS, false))])
