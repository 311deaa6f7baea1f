import { readonly, ref } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { readStored } from '../storage'
import { createCatchUp, type Load } from './catchUp'
import type { Connection } from './connect'

const RECONNECT_PAUSE = 1000
const LOAD_AGAIN_AFTER = 3000
/** The host says when it deactivates the page, but not when the page is back: being seen or touched tells. */
const SIGNS_OF_LIFE = ['visibilitychange', 'touchstart']

/** How a page stays current where notices are lost, or only hint at something. */
export interface CatchUp {
  /** Runs after every connect, and after `told`. */
  load: Load
  /** It also runs in this rhythm, in milliseconds, while the page is behind. */
  every: number
  /** By default, the page is behind while there is no connection. */
  isBehind?: () => boolean
}

export interface ChannelOptions {
  catchUp?: CatchUp
  /** After every connect, once the destinations are subscribed. */
  onConnect?: () => void
  /** A connection was lost or an attempt has failed. The channel tries again by itself. */
  onLoss?: () => void
}

/** From a start to its stop: first the wait for the paint and the libraries, then the connection. */
interface Run {
  frame?: number
  timer?: ReturnType<typeof setTimeout>
  connection?: Connection
  catchUp?: ReturnType<typeof createCatchUp>
  rhythm?: ReturnType<typeof setInterval>
}

/** The channels on screen, which the host stops through the global `deactivate`. */
const onScreen = new Set<() => void>()
const deactivateAll = () => onScreen.forEach((fallAsleep) => fallAsleep())

function parse(body: string): unknown {
  try {
    return JSON.parse(body)
  } catch {
    return undefined
  }
}

/**
 * The server's live channel for one component. It runs between `activate` and `deactivate`, and only while the component
 * is on screen and the host hasn't deactivated the page: leaving closes it, and a kept-alive page finds it running again
 * on its return. Every call is safe at any time and any number of times. Notices sent while it was down don't come any
 * more, which is what `catchUp` is for.
 */
export function useChannel({ catchUp, onConnect, onLoss }: ChannelOptions = {}) {
  const token = readStored('authtoken')
  const handlers = new Map<string, (notice: never) => void>()
  const isConnected = ref(false)
  const isBehind = catchUp?.isBehind ?? (() => !isConnected.value)
  let hasConnected = false
  let isActive = false
  let isAsleep = false
  let isShown = false
  let running: Run | undefined

  const events = {
    connected() {
      if (hasConnected || isBehind()) running?.catchUp?.missed()
      hasConnected = true
      isConnected.value = true
      onConnect?.()
    },
    lost() {
      isConnected.value = false
      onLoss?.()
      // Out of sight nobody waits for it: `wake` opens another.
      if (document.hidden) stop()
    },
    message(destination: string, body: string) {
      const notice = parse(body)
      if (notice) handlers.get(destination)?.(notice as never)
    },
  }

  function start(delay = 0) {
    if (running || !isActive || isAsleep || !isShown) return
    const run: Run = (running = {})
    if (catchUp) {
      run.catchUp = createCatchUp(catchUp.load)
      run.rhythm = setInterval(() => isBehind() && run.catchUp?.missed(), catchUp.every)
    }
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
    const { connection, frame, timer, rhythm, catchUp: loads } = running
    running = undefined
    if (frame !== undefined) cancelAnimationFrame(frame)
    clearTimeout(timer)
    clearInterval(rhythm)
    loads?.end()
    connection?.end()
    isConnected.value = false
  }

  function activate() {
    isActive = true
    isAsleep = false
    start()
  }

  function deactivate() {
    isActive = false
    stop()
  }

  function fallAsleep() {
    isAsleep = true
    stop()
  }

  function wake() {
    if (document.hidden) return
    isAsleep = false
    start()
    running?.catchUp?.resume()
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
    onScreen.add(fallAsleep)
    for (const sign of SIGNS_OF_LIFE) document.addEventListener(sign, wake, { passive: true })
    isShown = true
    isAsleep = false
    start()
    return () => {
      onScreen.delete(fallAsleep)
      for (const sign of SIGNS_OF_LIFE) document.removeEventListener(sign, wake)
      isShown = false
      stop()
    }
  })

  return {
    isConnected: readonly(isConnected),
    activate,
    deactivate,
    reconnect,
    subscribe,
    unsubscribe,
    /** For a notice that only hints at what has changed. */
    told: () => running?.catchUp?.told(),
  }
}
