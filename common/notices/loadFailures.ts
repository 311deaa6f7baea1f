import { useWhileShown } from '../composables/useWhileShown'
import { hideToast, toast } from './toast'

/** Why loads have just failed, in the client's words. A failed state that comes to stand in their place says it. */
let untold: string[] = []
/** What the failed states on screen say. */
const standing: string[] = []
let lastToast = ''

/** Tells why something could not be loaded: by a toast only where no failed state says it. */
export function tellOfLoad(words: string | undefined, duration?: number) {
  if (!words) return
  untold.push(words)
  // By then the page has drawn what it shows instead.
  setTimeout(() => {
    const isUntold = untold.includes(words)
    untold = untold.filter((one) => one !== words)
    if (!isUntold || standing.includes(words)) return
    lastToast = words
    toast(words, duration)
  })
}

/** What a failed state says: why the load in whose place it stands has failed, as far as that is known. */
export function useFailureWords(): string | undefined {
  const words = untold[untold.length - 1] ?? (hideToast(lastToast) ? lastToast : undefined)
  untold = []
  if (words) {
    useWhileShown(() => {
      standing.push(words)
      return () => void standing.splice(standing.indexOf(words), 1)
    })
  }
  return words
}
