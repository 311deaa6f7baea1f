/** The network of a phone that wakes is there within so many milliseconds, or not soon. */
const WAKING_TIME = 5000

/** Waits for the network of a phone that has just woken, and tells whether it is there: without it, a request is lost. */
export const networkBack = () =>
  new Promise<boolean>((resolve) => {
    if (navigator.onLine) return resolve(true)
    addEventListener('online', () => resolve(true), { once: true })
    setTimeout(() => resolve(navigator.onLine), WAKING_TIME)
  })
