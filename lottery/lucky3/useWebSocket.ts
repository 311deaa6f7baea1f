import { readonly, ref, watch } from 'vue'
import { ofUser } from '#common'
import { useChannel, type CatchUp } from '#common/live/useChannel'
import type { DrawResultNotice, NextRoundNotice } from './notices'

/** After this many lost connections in a row, `onReconnectFailed` runs. The channel keeps trying to reconnect. */
const MAX_ATTEMPTS = 5

export interface WebSocketOptions {
  /**
   * The channel connects when this first returns a truthy value. Until then, its libraries are not loaded, so that they
   * don't delay the page.
   */
  after?: () => unknown
  catchUp?: CatchUp
  onNextRound?: (notice: NextRoundNotice) => void
  onDrawResult?: (notice: DrawResultNotice) => void
  onConnect?: () => void
  onReconnectAttempt?: (count: number) => void
  onReconnectFailed?: () => void
}

/** The live channel of the game. It is open while the calling component is on screen, and reconnects by itself. */
export function useWebSocket(options: WebSocketOptions) {
  const reconnectAttempts = ref(0)
  const { isConnected, activate, subscribe, reconnect, requestLoad } = useChannel({
    catchUp: options.catchUp,
    onConnect() {
      reconnectAttempts.value = 0
      options.onConnect?.()
    },
    onLoss() {
      if (reconnectAttempts.value >= MAX_ATTEMPTS) return options.onReconnectFailed?.()
      reconnectAttempts.value++
      options.onReconnectAttempt?.(reconnectAttempts.value)
    },
  })

  if (options.onNextRound) subscribe('/topic/lottery/bet/next', options.onNextRound)
  const { onDrawResult } = options
  if (onDrawResult)
    watch(
      () => ofUser('uid'),
      (me) => me && subscribe(`/users/${me}/queue/bet/round/draw`, onDrawResult),
      { immediate: true },
    )
  watch(options.after ?? (() => true), (isThere) => isThere && activate(), { immediate: true })

  return { isConnected, reconnectAttempts: readonly(reconnectAttempts), reconnect, requestLoad }
}
