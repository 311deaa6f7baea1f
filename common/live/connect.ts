import { Client, ReconnectionTimeMode, type StompSubscription } from '@stomp/stompjs'
import SockJS from 'sockjs-client/dist/sockjs.min.js'

/** The channel always uses the production server, even if the phone app names another server for requests. */
const ADDRESS = `${import.meta.env.VITE_API_HOST}/stream/biz-ws`
/** SockJS has more transports, but they are for browsers older than any web view. */
const TRANSPORTS = ['websocket', 'xhr-streaming', 'xhr-polling']
const CONNECT_TIMEOUT_MS = 5000
/** How long the server may take to confirm that the connection ends. */
const RECEIPT_TIMEOUT_MS = 1000

export interface ConnectionEvents {
  connected: () => void
  /** The connection was lost or could not be made. The client tries again by itself. */
  lost: () => void
  message: (destination: string, body: string) => void
}

export type Connection = ReturnType<typeof connect>

/**
 * Connects to the server's live channel (`BizChannel`) by STOMP over SockJS, and reconnects after every loss until `end` is
 * called. After that, no event is reported.
 *
 * Load this module with `import()` only, since it contains both libraries.
 */
export function connect(authToken: string, destinations: () => string[], events: ConnectionEvents) {
  const subscriptions = new Map<string, StompSubscription>()
  // Replaces the connection timeout of the STOMP client, which would keep running after `deactivate`.
  let timeout: ReturnType<typeof setTimeout> | undefined

  const client: Client = new Client({
    connectHeaders: { authToken },
    reconnectDelay: 3000,
    maxReconnectDelay: 10_000,
    reconnectTimeMode: ReconnectionTimeMode.EXPONENTIAL,
    heartbeatIncoming: 10_000,
    heartbeatOutgoing: 10_000,
    webSocketFactory() {
      timeout = setTimeout(() => client.forceDisconnect(), CONNECT_TIMEOUT_MS)
      return new SockJS(ADDRESS, null, { transports: TRANSPORTS })
    },
    onConnect() {
      clearTimeout(timeout)
      syncSubscriptions()
      events.connected()
    },
    onWebSocketClose() {
      clearTimeout(timeout)
      subscriptions.clear()
      if (client.active) events.lost()
    },
  })

  /** Subscribes to new destinations, and unsubscribes from those that are no longer wanted. */
  function syncSubscriptions() {
    if (!client.connected) return
    const wanted = destinations()
    subscriptions.forEach((subscription, destination) => {
      if (wanted.includes(destination)) return
      subscription.unsubscribe()
      subscriptions.delete(destination)
    })
    for (const destination of wanted.filter((one) => !subscriptions.has(one))) {
      subscriptions.set(
        destination,
        client.subscribe(destination, ({ body }) => client.active && events.message(destination, body)),
      )
    }
  }

  function end() {
    clearTimeout(timeout)
    // `deactivate` sends DISCONNECT, and closes the socket when the server confirms it. Closing the socket first would end
    // an XHR session before that frame arrives. Without a confirmation, socket and heartbeats would keep running.
    if (client.connected) timeout = setTimeout(() => client.forceDisconnect(), RECEIPT_TIMEOUT_MS)
    void client.deactivate()
  }

  client.activate()
  return { syncSubscriptions, end }
}
