/** The network of a phone that wakes is there within so many milliseconds, or not soon. */
const WAKING_TIME = 5000

/** Waits for the network of a phone that has just woken: a request that leaves before it is lost. */
export const networkBack = () =>
  new Promise<void>((resolve) => {
    if (navigator.onLine) return resolve()
    addEventListener('online', () => resolve(), { once: true })
    setTimeout(resolve, WAKING_TIME)
  })
