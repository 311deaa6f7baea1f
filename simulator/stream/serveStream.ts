import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { readFrame, writeFrame, type Frame } from './frames.ts'

const HEARTBEAT_MS = 10_000

/** The connection of a page, as the simulated server sees it. */
export interface Peer {
  readonly token: string
  /** Destinations by subscription id. */
  readonly subscriptions: Map<string, string>
  send: (subscription: string, destination: string, body: string) => void
  drop: () => void
}

/** Lets the simulated server decide who may connect and subscribe. A returned text is the reason for a refusal. */
export interface Broker {
  admit: (token: string) => string | undefined
  subscribe: (peer: Peer, id: string, destination: string) => string | undefined
}

/** All connected pages. Stored globally, because the server's modules are loaded again after an edit. */
export const peers = ((globalThis as { streamPeers?: Set<Peer> }).streamPeers ??= new Set<Peer>())

function handleConnection(socket: Connection, loadBroker: () => Promise<Broker>, report: (error: unknown) => void) {
  let peer: Peer | undefined
  let isOpen = true
  let lastHeard = Date.now()
  let lastMessageId = 0
  const heartbeatTimers: NodeJS.Timeout[] = []

  const send = (...frame: Parameters<typeof writeFrame>) => void socket.write(writeFrame(...frame))

  function close() {
    isOpen = false
    if (peer) peers.delete(peer)
    heartbeatTimers.forEach(clearInterval)
    socket.close()
  }

  function refuse(message: string) {
    send('ERROR', { message })
    close()
  }

  function connect({ headers }: Frame, broker: Broker) {
    const token = headers.authToken ?? ''
    const reason = broker.admit(token)
    if (reason) return refuse(reason)
    peer = {
      token,
      subscriptions: new Map(),
      send(subscription, destination, body) {
        const id = String(++lastMessageId)
        send('MESSAGE', { destination, subscription, 'message-id': id, 'content-type': 'application/json' }, body)
      },
      drop: close,
    }
    peers.add(peer)
    send('CONNECTED', { version: '1.2', 'heart-beat': `${HEARTBEAT_MS},${HEARTBEAT_MS}` })

    const [sends, expects] = (headers['heart-beat'] ?? '')
      .split(',')
      .map((time) => Number(time) && Math.max(Number(time), HEARTBEAT_MS))
    if (expects) heartbeatTimers.push(setInterval(() => socket.write('\n'), expects))
    if (sends) heartbeatTimers.push(setInterval(() => Date.now() - lastHeard > 3 * sends && close(), sends))
  }

  function handleFrame(frame: Frame, broker: Broker) {
    const { command, headers } = frame
    if (!peer) return command === 'CONNECT' ? connect(frame, broker) : refuse('CONNECT comes first')
    const { id, destination, receipt } = headers
    if (command === 'SUBSCRIBE' && id && destination) {
      const reason = broker.subscribe(peer, id, destination)
      if (reason) return refuse(reason)
    } else if (command === 'UNSUBSCRIBE' && id) {
      peer.subscriptions.delete(id)
    } else if (command !== 'DISCONNECT') {
      return refuse(`This ${command} is not accepted`)
    }
    if (receipt) send('RECEIPT', { 'receipt-id': receipt })
    if (command === 'DISCONNECT') close()
  }

  let unread = ''
  let turn = Promise.resolve()
  socket.on('close', close)
  socket.on('data', (data) => {
    lastHeard = Date.now()
    const texts = (unread + data).split('\0')
    unread = texts.pop()?.trimStart() ?? ''
    for (const text of texts) {
      turn = turn
        .then(loadBroker)
        .then((broker) => (isOpen ? handleFrame(readFrame(text), broker) : undefined))
        .catch((error) => {
          report(error)
          refuse('The simulated server failed; its terminal says why')
        })
    }
  })
}

/**
 * Serves the live channel at `/stream/biz-ws`: STOMP over SockJS. Other requests of the same port are left alone. Loads
 * the broker for each frame, so that an edit also applies to pages that are already connected.
 */
export function serveStream(server: Server, loadBroker: () => Promise<Broker>, report: (error: unknown) => void) {
  sockjs
    // Only transports that use frames load `sockjs_url`, and no page uses these transports. The address is empty,
    // because the default is a public one.
    .createServer({ prefix: '/stream/biz-ws', sockjs_url: 'data:,', log: () => {} })
    .on('connection', (socket) => handleConnection(socket, loadBroker, report))
    .installHandlers(server)
}
