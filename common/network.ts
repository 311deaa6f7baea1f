import { failAfter } from './timeout'

/** How long to wait for an answer, and for the network of a phone that has just woken. */
const TIMEOUT_MS = 5000

/** Requests the page itself from the web host, bypassing caches. Any response, even an error, proves a connection. */
export const askWebHost = () => failAfter(TIMEOUT_MS, fetch(location.href, { cache: 'no-store' }))

/**
 * Some web views report `navigator.onLine` as false all the time. Since the page has just been loaded, assume that they are
 * wrong until a request to the web host fails.
 */
let isMistaken = !navigator.onLine
addEventListener('online', () => (isMistaken = false))

/** Like `hasNetwork`, but only a guess, made without a request. */
export const seemsOnline = () => navigator.onLine || isMistaken

/** Checks for a connection. Sends a request only if the web view reports that it is offline. */
export async function hasNetwork(): Promise<boolean> {
  if (navigator.onLine) return true
  const isThere = await askWebHost().then(
    () => true,
    () => false,
  )
  isMistaken = isThere && !navigator.onLine
  return isThere
}

/**
 * Waits for a phone that has just woken to reconnect. Resolves to false if the phone stays offline: a request would be lost
 * then.
 */
export const waitForNetwork = () =>
  new Promise<boolean>((resolve) => {
    if (navigator.onLine) return resolve(true)
    function end(isThere: boolean) {
      clearInterval(looks)
      clearTimeout(timer)
      removeEventListener('online', comeBack)
      resolve(isThere)
    }
    const comeBack = () => end(true)
    const look = () => void hasNetwork().then((isThere) => isThere && end(true))
    const looks = setInterval(look, 1000)
    const timer = setTimeout(() => end(navigator.onLine), TIMEOUT_MS)
    addEventListener('online', comeBack)
    look()
  })
