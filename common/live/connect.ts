import { Client, ReconnectionTimeMode, type StompSubscription } from '@stomp/stompjs'
import SockJS from 'sockjs-client/dist/sockjs.min.js'

/** Always the production host, whatever address the app hands over for requests. */
const ADDRESS = `${import.meta.env.VITE_API_HOST}/stream/biz-ws`
/** The other transports of SockJS serve browsers older than any web view, by scripts and frames from the server. */
const TRANSPORTS = ['websocket', 'xhr-streaming', 'xhr-polling']
const CONNECT_TIMEOUT = 5000
const RECEIPT_TIMEOUT = 1000

export interface ConnectionEvents {
  connected: () => void
  /** A connection was lost, or an attempt has failed. Another attempt follows. */
  lost: () => void
  message: (destination: string, body: string) => void
}

export type Connection = ReturnType<typeof connect>

/**
 * STOMP over SockJS (`BizChannel`): connects, and again after every loss, until it is ended. From then on it reports
 * nothing. This module holds the libraries, so it is only ever loaded on demand.
 */
export function connect(authToken: string, destinations: () => string[], events: ConnectionEvents) {
  const held = new Map<string, StompSubscription>()
  // The client's own time-out would outlive its deactivation.
  let timeout: ReturnType<typeof setTimeout> | undefined

  const client: Client = new Client({
    connectHeaders: { authToken },
    reconnectDelay: 3000,
    maxReconnectDelay: 10_000,
    reconnectTimeMode: ReconnectionTimeMode.EXPONENTIAL,
    heartbeatIncoming: 10_000,
    heartbeatOutgoing: 10_000,
    webSocketFactory() {
      timeout = setTimeout(() => client.forceDisconnect(), CONNECT_TIMEOUT)
      return new SockJS(ADDRESS, null, { transports: TRANSPORTS })
    },
    onConnect() {
      clearTimeout(timeout)
      syncSubscriptions()
      events.connected()
    },
    onWebSocketClose() {
      clearTimeout(timeout)
      held.clear()
      if (client.active) events.lost()
    },
  })

  /** Makes the server hold exactly the wanted destinations, each once. */
  function syncSubscriptions() {
    if (!client.connected) return
    const wanted = destinations()
    held.forEach((subscription, destination) => {
      if (wanted.includes(destination)) return
      subscription.unsubscribe()
      held.delete(destination)
    })
    for (const destination of wanted.filter((one) => !held.has(one))) {
      held.set(
        destination,
        client.subscribe(destination, ({ body }) => client.active && events.message(destination, body)),
      )
    }
  }

  function end() {
    clearTimeout(timeout)
    // The receipt of DISCONNECT closes the socket: over XHR, closing first ends the session before that frame arrives.
    // A dead line sends none, and would keep socket and heart-beats running.
    if (client.connected) timeout = setTimeout(() => client.forceDisconnect(), RECEIPT_TIMEOUT)
    void client.deactivate()
  }

  client.activate()
  return { syncSubscriptions, end }
}
