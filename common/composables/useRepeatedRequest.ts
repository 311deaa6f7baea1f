import { onScopeDispose, ref, shallowRef } from 'vue'
import { hasNetwork } from '../network'
import { silenceFailure } from '../notices/failures'
import { useWhileVisible } from './useWhileVisible'

interface Repetition<Reply> {
  /** Milliseconds from a reply or a failure to the next request. */
  every: number
  /** True for the reply after which nothing more is asked. */
  until?: (reply: Reply) => unknown
  /** True for a failure after which nothing more is asked. After all others it goes on. */
  untilFailure?: (failure: unknown) => unknown
}

/**
 * Asks at once, and again and again while the page can be seen; a page that comes back asks at once.
 *
 *     const { latest: info } = useRepeatedRequest(loadInfo, { every: 5000, until: (info) => info.drawRecord })
 *
 * `latest` is the last reply, which a failure leaves as it is; `failed` says that the last request failed.
 * `restart` asks now (Reload, a pull), also after the end; `stop` ends it. A reply on its way is dropped by both.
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
    // A lasting failure is said once, and again when the user asks.
    if (outcome.status === 'rejected' && (isDropped || (isRepeat && failed.value))) silenceFailure(outcome.reason)
    if (isDropped) return
    askLater()
    failed.value = outcome.status === 'rejected'
    if (outcome.status === 'fulfilled') latest.value = outcome.value
    if (outcome.status === 'fulfilled' ? until?.(outcome.value) : untilFailure?.(outcome.reason)) stop()
  }

  /** Without a network the user has been told once, which is enough. */
  function askLater() {
    const own = round
    timer = setTimeout(async () => {
      const isInVain = failed.value && !(await hasNetwork())
      if (own === round) void (isInVain ? askLater() : ask())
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

  // The first request does not wait for the page to be drawn.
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
