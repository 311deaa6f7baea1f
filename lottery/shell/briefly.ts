/** Milliseconds. */
const MOMENT = 500

/** For a pull that no slow answer may hold: it ends with its loads or after a moment, and then claims no success. */
export const briefly = (load: () => Promise<unknown>) => () =>
  Promise.race([load(), new Promise((resolve) => setTimeout(resolve, MOMENT, false))])
