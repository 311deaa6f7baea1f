import { readonly, ref } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { readStored } from '../storage'
import type { Connection } from './connect'

const RECONNECT_PAUSE = 1000
const LOAD_AGAIN_AFTER = 3000

export interface ChannelOptions {
  /** After every connect, once the destinations are subscribed. */
  onConnect?: () => void
  /** A connection was lost or an attempt has failed. The channel tries again by itself. */
  onLoss?: () => void
  /** The caller or the host has stopped it. */
  onDeactivate?: () => void
}

/** From a start to its stop: first the wait for the paint and the libraries, then the connection. */
interface Run {
  frame?: number
  timer?: ReturnType<typeof setTimeout>
  connection?: Connection
}

/** The channels on screen, which the host stops through the global `deactivate`. */
const onScreen = new Set<() => void>()
const deactivateAll = () => onScreen.forEach((deactivate) => deactivate())

function parse(body: string): unknown {
  try {
    return JSON.parse(body)
  } catch {
    return undefined
  }
}

/**
 * The server's live channel for one component. It runs between `activate` and `deactivate` (the host's too), and only
 * while the component is on screen: leaving closes it, and a kept-alive page finds it running again on its return.
 * Every call is safe at any time and any number of times. Notices sent while it was down are not caught up.
 */
export function useChannel({ onConnect, onLoss, onDeactivate }: ChannelOptions = {}) {
  const token = readStored('authtoken')
  const handlers = new Map<string, (notice: never) => void>()
  const isConnected = ref(false)
  let isActive = false
  let isShown = false
  let running: Run | undefined

  const events = {
    connected() {
      isConnected.value = true
      onConnect?.()
    },
    lost() {
      isConnected.value = false
      onLoss?.()
    },
    message(destination: string, body: string) {
      const notice = parse(body)
      if (notice) handlers.get(destination)?.(notice as never)
    },
  }

  function start(delay = 0) {
    if (running || !isActive || !isShown) return
    const run: Run = (running = {})
    async function load() {
      const library = await import('./connect').catch(() => undefined)
      if (run !== running) return
      if (library) run.connection = library.connect(token, () => Array.from(handlers.keys()), events)
      else run.timer = setTimeout(load, LOAD_AGAIN_AFTER)
    }
    // A timer set in a frame runs after its paint: the libraries don't hold up the page.
    run.frame = requestAnimationFrame(() => (run.timer = setTimeout(load, delay)))
  }

  function stop() {
    if (!running) return
    const { connection, frame, timer } = running
    running = undefined
    if (frame !== undefined) cancelAnimationFrame(frame)
    clearTimeout(timer)
    connection?.end()
    isConnected.value = false
  }

  function activate() {
    isActive = true
    start()
  }

  function deactivate() {
    isActive = false
    stop()
    onDeactivate?.()
  }

  /** A fresh connection after a second. A channel that doesn't run stays closed. */
  function reconnect() {
    stop()
    start(RECONNECT_PAUSE)
  }

  /**
   * Hands over each notice of a destination, on this connection and all later ones; a body that is no JSON, or false,
   * null, 0 or "", is no notice. A destination has one handler, the latest.
   */
  function subscribe<Notice>(destination: string, handler: (notice: Notice) => void) {
    handlers.set(destination, handler)
    running?.connection?.syncSubscriptions()
  }

  function unsubscribe(destination: string) {
    handlers.delete(destination)
    running?.connection?.syncSubscriptions()
  }

  useWhileShown(() => {
    Object.assign(window, { deactivate: deactivateAll })
    onScreen.add(deactivate)
    isShown = true
    start()
    return () => {
      onScreen.delete(deactivate)
      isShown = false
      stop()
    }
  })

  return { isConnected: readonly(isConnected), activate, deactivate, reconnect, subscribe, unsubscribe }
}
