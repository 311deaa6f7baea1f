import { readonly, ref, watch } from 'vue'
import { readStored, useWhileShown } from '#common'
import { useChannel } from '#common/live/useChannel'
import type { DrawResultNotice, NextRoundNotice } from './notices'

/** Losses in a row that are counted before a failure is reported. The channel goes on trying all the same. */
const MAX_ATTEMPTS = 5

export interface WebSocketOptions {
  /** It connects once this is there, so that its libraries don't compete with what the page shows first. */
  after?: () => unknown
  onNextRound?: (notice: NextRoundNotice) => void
  onDrawResult?: (notice: DrawResultNotice) => void
  onConnect?: () => void
  onReconnectAttempt?: (count: number) => void
  onReconnectFailed?: () => void
}

/** The lucky3 game, live while the calling component is on screen. It comes back by itself after a loss. */
export function useWebSocket(options: WebSocketOptions) {
  const reconnectAttempts = ref(0)
  const { isConnected, activate, subscribe, reconnect } = useChannel({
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
  if (options.onDrawResult) subscribe(`/users/${readStored('meUid')}/queue/bet/round/draw`, options.onDrawResult)

  // The host says when it deactivates the page, but not when the page is back: being seen or touched tells.
  useWhileShown(() => {
    const signsOfLife = ['visibilitychange', 'touchstart']
    const wake = () => document.hidden || activate()
    const stopWaiting = watch(options.after ?? (() => true), (isThere) => isThere && activate(), {
      immediate: true,
    })
    signsOfLife.forEach((name) => document.addEventListener(name, wake, { passive: true }))
    return () => {
      stopWaiting()
      signsOfLife.forEach((name) => document.removeEventListener(name, wake))
    }
  })

  return { isConnected, reconnectAttempts: readonly(reconnectAttempts), reconnect }
}
