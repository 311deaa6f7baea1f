import { onScopeDispose, ref, shallowRef } from 'vue'
import { hasNetwork } from '../network'
import { silenceFailure } from '../notices/failures'
import { useWhileVisible } from './useWhileVisible'

interface Repetition<Reply> {
  /** Milliseconds from a reply or a failure to the next request. */
  every: number
  /** Return true to stop after this reply. */
  until?: (reply: Reply) => unknown
  /** Return true to stop after this failure. By default, the requests go on after failures. */
  untilFailure?: (failure: unknown) => unknown
}

/**
 * Polls the server: sends a request at once, and repeats it while the page is visible. When the page is shown again, the next
 * request is sent at once.
 *
 *     const { latest: info } = useRepeatedRequest(loadInfo, { every: 5000, until: (info) => info.drawRecord })
 *
 * - `latest` is the last successful reply; `failed` says that the last request failed.
 * - `restart` sends a request now, for a "Reload" button or pull to refresh, even after the polling has ended.
 * - `stop` ends the polling.
 *
 * `restart` and `stop` ignore the reply to a request in flight.
 */
export function useRepeatedRequest<Reply>(
  request: () => Promise<Reply>,
  { every, until, untilFailure }: Repetition<Reply>,
) {
  const latest = shallowRef<Reply>()
  const failed = ref(false)
  let ended = false
  let hidden = false
  let round = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function drop() {
    round++
    clearTimeout(timer)
  }

  async function ask(isRepeat = true) {
    drop()
    if (ended || hidden) return
    const own = round
    const [outcome] = await Promise.allSettled([request()])
    const isDropped = own !== round
    // Show a toast for the first failure only, not for every repetition.
    if (outcome.status === 'rejected' && (isDropped || (isRepeat && failed.value))) silenceFailure(outcome.reason)
    if (isDropped) return
    askLater()
    failed.value = outcome.status === 'rejected'
    if (outcome.status === 'fulfilled') latest.value = outcome.value
    if (outcome.status === 'fulfilled' ? until?.(outcome.value) : untilFailure?.(outcome.reason)) stop()
  }

  /** Schedules the next request. After a failure, the request is skipped while there is no network. */
  function askLater() {
    const own = round
    timer = setTimeout(async () => {
      const isOffline = failed.value && !(await hasNetwork())
      if (own === round) void (isOffline ? askLater() : ask())
    }, every)
  }

  function stop() {
    ended = true
    drop()
  }

  function restart() {
    ended = false
    return ask(false)
  }

  function hide() {
    hidden = true
    drop()
  }

  // The first request doesn't wait until the page is mounted.
  void ask()
  hidden = document.hidden
  useWhileVisible(() => {
    const comesBack = hidden
    hidden = false
    if (comesBack) void ask()
    return hide
  })
  onScopeDispose(hide)

  return { latest, failed, restart, stop }
}
