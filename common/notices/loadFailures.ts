import { useWhileShown } from '../composables/useWhileShown'
import { hideToast, toast } from './toast'

interface Failure {
  /** The client's. */
  words: string
  isSaid?: boolean
}

/** The loads that have failed just now. A failed state that comes to stand in their place says why. */
let latest: Failure[] = []
/** What the failed states on screen say. */
const standing: string[] = []
let lastToast = ''

/** Tells why something could not be loaded: by a toast only where no failed state says it. */
export function tellOfLoad(words: string | undefined, duration?: number) {
  if (!words) return
  const failure: Failure = { words }
  latest.push(failure)
  // By then the page has drawn what it shows instead.
  setTimeout(() => {
    latest = latest.filter((one) => one !== failure)
    if (failure.isSaid || standing.includes(words)) return
    lastToast = words
    toast(words, duration)
  })
}

/** What a failed state says: why the load in whose place it stands has failed, as far as that is known. */
export function useFailureWords(): string | undefined {
  const words = latest.length ? latest[latest.length - 1].words : hideToast(lastToast) ? lastToast : undefined
  for (const failure of latest) failure.isSaid = true
  if (!words) return undefined
  hideToast(words)
  useWhileShown(() => {
    standing.push(words)
    return () => void standing.splice(standing.indexOf(words), 1)
  })
  return words
}
