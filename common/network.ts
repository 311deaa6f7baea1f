import { withTimeLimit } from './server/createApiClient'

/** The network of a phone that wakes is there within so many milliseconds, or not soon. So is an answer. */
const PATIENCE = 5000

/** Asks the web host for the page itself, past the caches. Whatever it answers proves a network. */
export const askWebHost = () => withTimeLimit(fetch(location.href, { cache: 'no-store' }), PATIENCE)

/**
 * Some web views always say that there is no network. The page has most likely just come over one, so they aren't believed
 * until the web host can't be reached.
 */
let isMistaken = !navigator.onLine
addEventListener('online', () => (isMistaken = false))

/** What is known at once. */
export const seemsOnline = () => navigator.onLine || isMistaken

export async function hasNetwork(): Promise<boolean> {
  if (navigator.onLine) return true
  const isThere = await askWebHost().then(
    () => true,
    () => false,
  )
  isMistaken = isThere && !navigator.onLine
  return isThere
}

/** Waits for the network of a phone that has just woken, and tells whether it is there: without it, a request is lost. */
export const networkBack = () =>
  new Promise<boolean>((resolve) => {
    if (navigator.onLine) return resolve(true)
    addEventListener('online', () => resolve(true), { once: true })
    const look = () => void hasNetwork().then((isThere) => isThere && resolve(true))
    look()
    const looks = setInterval(look, 1000)
    setTimeout(() => {
      clearInterval(looks)
      resolve(navigator.onLine)
    }, PATIENCE)
  })
