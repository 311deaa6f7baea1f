/** Milliseconds that the page which the host asks for waits for the server. */
const PATIENCE = 1500

/** Done with the load, or once that takes so long that the page would come in late over another. */
export const inTime = (load: Promise<unknown>): Promise<unknown> =>
  Promise.race([load, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
