/** Milliseconds that a page's layout waits for the server. */
const PATIENCE = 1500

/** Done with the load, or once that takes too long for the rest of the page to wait. */
export const inTime = (load: Promise<unknown>): Promise<unknown> =>
  Promise.race([load, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
