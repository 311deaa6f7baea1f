import type { Server } from 'node:http'
import sockjs, { type Connection } from 'sockjs'
import { readFrame, writeFrame, type Frame } from './frames.ts'

const HEART_BEAT = 10_000

/** A connected page, as the simulated server sees it. */
export interface Peer {
  readonly token: string
  /** Destinations by the id of their subscription. */
  readonly subscriptions: Map<string, string>
  send: (subscription: string, destination: string, body: string) => void
  drop: () => void
}

/** What the simulated server decides. A returned text is its reason to refuse. */
export interface Broker {
  admit: (token: string) => string | undefined
  subscribe: (peer: Peer, id: string, destination: string) => string | undefined
}

/** The connected pages. They are kept on the process, since the server's modules are loaded anew after an edit. */
export const peers = ((globalThis as { streamPeers?: Set<Peer> }).streamPeers ??= new Set<Peer>())

function serve(socket: Connection, loadBroker: () => Promise<Broker>, report: (error: unknown) => void) {
  let peer: Peer | undefined
  let isOpen = true
  let lastHeard = Date.now()
  let lastMessageId = 0
  const beats: NodeJS.Timeout[] = []

  const send = (...frame: Parameters<typeof writeFrame>) => void socket.write(writeFrame(...frame))

  function close() {
    isOpen = false
    if (peer) peers.delete(peer)
    beats.forEach(clearInterval)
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
    send('CONNECTED', { version: '1.2', 'heart-beat': `${HEART_BEAT},${HEART_BEAT}` })

    const [sends, expects] = (headers['heart-beat'] ?? '')
      .split(',')
      .map((time) => Number(time) && Math.max(Number(time), HEART_BEAT))
    if (expects) beats.push(setInterval(() => socket.write('\n'), expects))
    if (sends) beats.push(setInterval(() => Date.now() - lastHeard > 3 * sends && close(), sends))
  }

  function take(frame: Frame, broker: Broker) {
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
        .then((broker) => (isOpen ? take(readFrame(text), broker) : undefined))
        .catch((error) => {
          report(error)
          refuse('The simulated server failed; its terminal says why')
        })
    }
  })
}

/**
 * The live channel at `/stream/biz-ws`: STOMP over SockJS. Other requests and sockets of the port are left alone.
 * Every frame asks for the broker anew, so that an edit applies to pages that are connected already.
 */
export function serveStream(server: Server, loadBroker: () => Promise<Broker>, report: (error: unknown) => void) {
  sockjs
    // The script's address is only for transports in frames, which no page uses; by default it is a public one.
    .createServer({ prefix: '/stream/biz-ws', sockjs_url: 'data:,', log: () => {} })
    .on('connection', (socket) => serve(socket, loadBroker, report))
    .installHandlers(server)
}
