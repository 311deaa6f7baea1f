import { readonly, ref } from 'vue'
import { useWhileShown } from '../composables/useWhileShown'
import { readStored } from '../storage'
import { createCatchUp, type Load } from './catchUp'
import type { Connection } from './connect'

const RECONNECT_DELAY_MS = 1000
/** How long to wait before the libraries are loaded again after a failure. */
const IMPORT_RETRY_MS = 3000
/** Events that show that the page is in use again. The host reports only when it deactivates the page. */
const WAKE_EVENTS = ['visibilitychange', 'touchstart']

/** How a page stays up to date if notices are lost, or say only that something has changed. */
export interface CatchUp {
  /** Runs after each connect and after `requestLoad`. */
  load: Load
  /** While `isBehind` returns true, `load` also runs at this interval, in milliseconds. */
  every: number
  /** Returns whether the page may have missed notices. By default, it returns true while there is no connection. */
  isBehind?: () => boolean
}

export interface ChannelOptions {
  catchUp?: CatchUp
  /** Runs after every connect, once the destinations are subscribed. */
  onConnect?: () => void
  /** Runs when the connection was lost or could not be made. The channel tries again by itself. */
  onLoss?: () => void
}

/** What is running between `start` and `stop`: first the wait for the paint and the libraries, then the connection. */
interface Run {
  frame?: number
  timer?: ReturnType<typeof setTimeout>
  connection?: Connection
  catchUp?: ReturnType<typeof createCatchUp>
  pollTimer?: ReturnType<typeof setInterval>
}

/**
 * The functions that stop the channels of all visible pages. The host calls them through the global function `deactivate`.
 */
const visibleChannels = new Set<() => void>()
const deactivateAll = () => visibleChannels.forEach((fallAsleep) => fallAsleep())

function parse(body: string): unknown {
  try {
    return JSON.parse(body)
  } catch {
    return undefined
  }
}

/**
 * The server's live channel, for one component.
 *
 *     const channel = useChannel({ catchUp: { load: reloadRoom, every: 5000 } })
 *     channel.subscribe<RoomNotice>(`/topic/room/${id}`, showNotice)
 *     channel.activate()
 *
 * It is connected from `activate` to `deactivate`, but only while the component is shown and the host hasn't deactivated the
 * page. It reconnects by itself, also when a kept-alive page is shown again. All functions can be called at any time, and
 * repeatedly.
 *
 * Notices that are sent while there is no connection are lost. `catchUp` loads what they would have said.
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
      if (hasConnected || isBehind()) running?.catchUp?.requestFullLoad()
      hasConnected = true
      isConnected.value = true
      onConnect?.()
    },
    lost() {
      isConnected.value = false
      onLoss?.()
      // A hidden page needs no connection. `wake` opens a new one.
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
      run.pollTimer = setInterval(() => isBehind() && run.catchUp?.requestFullLoad(), catchUp.every)
    }
    async function load() {
      const library = await import('./connect').catch(() => undefined)
      if (run !== running) return
      if (library) run.connection = library.connect(token, () => Array.from(handlers.keys()), events)
      else run.timer = setTimeout(load, IMPORT_RETRY_MS)
    }
    // Load the libraries after the next paint, so that they don't delay it. A timer that is set in an animation frame
    // runs after the paint.
    run.frame = requestAnimationFrame(() => (run.timer = setTimeout(load, delay)))
  }

  function stop() {
    if (!running) return
    const { connection, frame, timer, pollTimer, catchUp: loads } = running
    running = undefined
    if (frame !== undefined) cancelAnimationFrame(frame)
    clearTimeout(timer)
    clearInterval(pollTimer)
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

  /** Closes the connection and opens a new one after a second. Does nothing if the channel is not active. */
  function reconnect() {
    stop()
    start(RECONNECT_DELAY_MS)
  }

  /**
   * Calls `handler` with each notice of a destination, also after a reconnect. Each destination has one handler; a later one
   * replaces it. Messages with an empty or invalid body are ignored.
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
    visibleChannels.add(fallAsleep)
    for (const sign of WAKE_EVENTS) document.addEventListener(sign, wake, { passive: true })
    isShown = true
    isAsleep = false
    start()
    return () => {
      visibleChannels.delete(fallAsleep)
      for (const sign of WAKE_EVENTS) document.removeEventListener(sign, wake)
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
    /** Call when a notice says only that something has changed: runs the `load` of `catchUp`. */
    requestLoad: () => running?.catchUp?.requestLoad(),
  }
}
