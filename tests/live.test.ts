/*
 * Runs the pages' live channel code against a server in the same process and checks subscriptions,
 * messages, reconnects and what remains after a page is left. One server serves all tests, while
 * each test has its own token and world. Tests mount pages with `show` and cause events with
 * `push`, `pushToUser` and `panel`. `opened` counts connections since the test began, whereas
 * `sockets` and `peers` hold those that are open now. Both must be empty before the next test
 * starts.
 */
import { createServer } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { mount } from '@vue/test-utils'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { useChannel } from '#common/live/useChannel'
import { session } from '#common/session'
import { answerPanel } from '#simulator/server/panel'
import { channelDesk, createBroker, later, push, pushToUser, subscriptionsOf } from '#simulator/server/live'
import { worldOf, type World } from '#simulator/server/world'
import { peers, serveStream } from '#simulator/stream/serveStream'
import { useWebSocket } from '../lottery/lucky3/useWebSocket'
import { useRoomSocket } from '../redpacket/gamerooms/RoomSocket'

/** Tests the pages' client of the live channel with the simulated server, over real sockets. */

vi.mock('sockjs-client/dist/sockjs.min.js', () => import('sockjs-client'))
// Longer than the 15 seconds of `soon`, so that a single wait that fails is reported with its
// values and not as a timeout of the test.
vi.setConfig({ testTimeout: 30_000 })

const UID = '10086421'
const NEXT = '/topic/lottery/bet/next'
/**
 * Only the end of the destination. A client that names the user itself subscribes to
 * `/users/10086421/queue/bet/round/draw`.
 */
const DRAW = '/queue/bet/round/draw'
/**
 * `toEqual` also compares the order of these entries.
 */
const ROOM = ['/topic/room/7', '/topic/room/7/member', '/topic/room/status']

const onListen = vi.fn()
const features = { channelDesk, game: { endpoints: [], onListen } }
const server = createServer()
const sockets = new Set<Socket>()
let opened = 0
/**
 * Isn't reset between tests, so that no two tests share a token and with it a world.
 */
let count = 0
let token = ''
let world: World
const pages: { unmount: () => void }[] = []

/**
 * Takes a function because the value is read again every 10 ms until it matches.
 */
const soon = <T>(value: () => T) => expect.poll(value, { timeout: 15_000, interval: 10 })
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
const panel = (path: string, body?: string) => answerPanel(world, token, path, body, features)
const hostDeactivates = () => Reflect.get(window, 'deactivate')()

beforeAll(async () => {
  serveStream(server, async () => createBroker(features), console.error)
  // Counts each attempt to open a WebSocket, including those that the broker refuses afterwards.
  server.on('upgrade', ({ socket }) => {
    opened++
    sockets.add(socket.on('close', () => sockets.delete(socket)))
  })
  // Port 0 lets the system choose a free port. It is known only once the server listens, so the
  // host address is set after this.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  vi.stubEnv('VITE_API_HOST', `http://127.0.0.1:${(server.address() as AddressInfo).port}`)
})
afterAll(() => void server.close())

/**
 * Applies to pages that are shown afterwards. The uid remains `10086421` even if the token names
 * another user.
 */
function signIn(authToken: string) {
  localStorage.setItem('authtoken', authToken)
  session.user = { uid: UID }
}

beforeEach(() => {
  token = `session-${UID}-live${count++}`
  world = worldOf(token)!
  opened = 0
  signIn(token)
})

afterEach(async () => {
  // A test that fails midway doesn't restore the real timers itself.
  vi.useRealTimers()
  // `splice(0)` empties the list while returning its pages, so the next test starts with none. The
  // server learns of the closed sockets a little later, hence the wait that follows.
  pages.splice(0).forEach((page) => page.unmount())
  await soon(() => [sockets.size, peers.size]).toEqual([0, 0])
})

/**
 * Mounts a page whose setup calls `use`. `leave` takes the page off the screen. This unmounts the page, unless it is
 * `keptAlive`.
 */
function show<Result>(use: () => Result, keptAlive = false) {
  // Assigned in the setup function, which `mount` runs before it returns.
  let result!: Result
  const Page = defineComponent(() => {
    result = use()
    return () => h('p')
  })
  const isShown = ref(true)
  const page = () => (isShown.value ? h(Page) : null)
  // `KeepAlive` itself stays mounted. When `page` returns null, it deactivates the page inside
  // instead of unmounting it.
  pages.push(mount(() => (keptAlive ? h(KeepAlive, page) : page())))
  const setShown = (shown: boolean) => {
    isShown.value = shown
    return nextTick()
  }
  return { ...result, leave: () => setShown(false), comeBack: () => setShown(true) }
}

/**
 * Opens room 7 at once and notes each notice with its kind, in the order of arrival.
 */
function showRoom(keptAlive = false) {
  const received: unknown[] = []
  const note = (kind: string) => (notice: unknown) => received.push([kind, notice])
  const handlers = { onRecord: note('record'), onMember: note('member'), onStatus: note('status') }
  const room = show(() => useRoomSocket(handlers), keptAlive)
  room.activate(7)
  return { ...room, received }
}

test('a room has one connection and one subscription per destination, also after more loads and a reconnect', async () => {
  const room = showRoom()
  // Repeats the call while the first one may still be connecting. The later call with `'7'` comes
  // when the room is already subscribed. Neither may add a subscription.
  room.activate(7)
  await soon(() => subscriptionsOf(world)).toEqual(ROOM)
  room.activate('7')

  // The session token changes. The reconnect must still use the token with which the page was opened.
  signIn('no session')
  panel('/operator', 'Drop the connection')
  // Nobody is subscribed at this moment, and the notice isn't delivered later, so `missed` must
  // not turn up in `received`.
  push(world, ROOM[0], { id: 'missed' })
  await soon(() => subscriptionsOf(world)).toEqual(ROOM)
  // A line break and a colon have a meaning in STOMP headers, and the Chinese characters take
  // several bytes each. The text must arrive unchanged.
  push(world, ROOM[0], { id: 1, text: '红包\n:' })
  push(world, ROOM[1], { joinOrLeave: false })
  push(world, ROOM[2], { status: 0 })
  await soon(() => room.received).toEqual([
    ['record', { id: 1, text: '红包\n:' }],
    ['member', { joinOrLeave: false }],
    ['status', { status: 0 }],
  ])
  // The first connection and one reconnect. The repeated calls of `activate` added none.
  expect(opened).toBe(2)

  room.activate(8)
  // Only the two destinations with a room number are replaced. The status subscription continues
  // and now comes first.
  await soon(() => subscriptionsOf(world)).toEqual([ROOM[2], '/topic/room/8', '/topic/room/8/member'])
})

test('ignores messages that are empty or not JSON', async () => {
  const onNextRound = vi.fn()
  show(() => useWebSocket({ onNextRound }))
  await soon(() => subscriptionsOf(world)).toEqual([NEXT])
  const [peer] = peers
  const [id] = peer.subscriptions.keys()
  // `peer.send` passes the body on as it stands, so it can also send broken JSON. The messages
  // arrive in order: once `{}` has been received as the only call, the six before it were ignored.
  for (const body of ['{"a":', '', 'false', '0', 'null', '""', '{}']) peer.send(id, NEXT, body)
  await soon(() => onNextRound.mock.calls).toEqual([[{}]])
})

test('sessions don’t receive each other’s messages, and only the user receives a user’s queue', async () => {
  const [mine, parallel, spy] = [vi.fn(), vi.fn(), vi.fn()]
  show(() => useWebSocket({ onDrawResult: mine }))
  const other = worldOf(`${token}-other`)!
  // A page uses the token that is set when it is shown, so each `signIn` must come before its
  // `show`.
  signIn(`${token}-other`)
  show(() => useWebSocket({ onDrawResult: parallel }))
  const onLoss = vi.fn()
  signIn('session-10120008-spy')
  const stranger = show(() => useChannel({ onLoss }))
  stranger.subscribe(`/users/${UID}${DRAW}`, spy)
  stranger.activate()

  await soon(() => [subscriptionsOf(world).length, subscriptionsOf(other).length]).toEqual([1, 1])
  // Waits until the stranger's connection is lost, so that the pushes come after the attempt to
  // subscribe.
  await soon(() => onLoss).toHaveBeenCalled()
  pushToUser(world, DRAW, { betPeriod: 1 })
  pushToUser(other, DRAW, { betPeriod: 2 })
  await soon(() => [mine.mock.calls, parallel.mock.calls]).toEqual([[[{ betPeriod: 1 }]], [[{ betPeriod: 2 }]]])
  expect(spy).not.toHaveBeenCalled()
})

test('with a refused token, counts the failed attempts and keeps trying', async () => {
  // Only timeouts are replaced, and they also advance with real time. The sockets keep working
  // while the test skips the long waits.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  signIn('session-77-unknown')
  const events: unknown[] = []
  show(() =>
    useWebSocket({
      onConnect: () => events.push('connected'),
      onReconnectAttempt: (attempt) => events.push(attempt),
      onReconnectFailed: () => events.push('failed'),
    }),
  )
  // Each round waits for one more event, then skips the pause before the next attempt. Seven
  // connections thus give seven events: attempts 1 to 5, then `failed` twice, since the client
  // goes on trying. The final 0 prevents an eighth attempt.
  for (const [index, wait] of [3000, 6000, 10_000, 10_000, 10_000, 10_000, 0].entries()) {
    await soon(() => events.length).toBe(index + 1)
    vi.advanceTimersByTime(wait)
  }
  expect(events).toEqual([1, 2, 3, 4, 5, 'failed', 'failed'])
  expect(opened).toBe(7)
})

test('opens no connection if the page is left while the libraries or its data load', async () => {
  vi.useFakeTimers()
  const room = showRoom()
  vi.runAllTimers()
  // `pop` also removes the page from the list, so that the cleanup doesn't unmount it again.
  pages.pop()!.unmount()
  // Stands for data that arrives after the page was left.
  room.activate(7)
  await vi.dynamicImportSettled()
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
  // A connection needs real time to reach the server, so its absence means something only after a
  // pause.
  await pause(200)
  expect(opened).toBe(0)
})

test.each([
  ['leaving the page', false],
  ['leaving a kept-alive page', true],
  ['the host', false],
])('%s closes the connection, and a notice in flight is ignored', async (cause, keptAlive) => {
  const room = showRoom(keptAlive)
  await soon(() => subscriptionsOf(world)).toEqual(ROOM)
  push(world, ROOM[2], { status: 1 })
  // Nothing is awaited after the push, so the page is left while the notice is still on its way.
  if (cause === 'the host') hostDeactivates()
  else await room.leave()
  await soon(() => sockets.size).toBe(0)
  expect(room.received).toEqual([])

  // A kept-alive page connects again when it is shown, and after the host's deactivation a new
  // `activate` does it. A page that was unmounted has nothing more to check.
  if (keptAlive) await room.comeBack()
  else if (cause === 'the host') room.activate(7)
  else return
  await soon(() => subscriptionsOf(world)).toEqual(ROOM)
})

test('`reconnect` makes one new connection, and none once the page is left or deactivated', async () => {
  const onReconnectAttempt = vi.fn()
  const game = show(() => useWebSocket({ onNextRound: () => {}, onReconnectAttempt }))
  await soon(() => game.isConnected.value).toBe(true)
  game.reconnect()
  game.reconnect()
  await soon(() => [opened, game.isConnected.value, subscriptionsOf(world)]).toEqual([2, true, [NEXT]])
  // A reconnect that the page asks for doesn't count as a failed attempt.
  expect(onReconnectAttempt).not.toHaveBeenCalled()

  hostDeactivates()
  game.reconnect()
  await pause(1300)
  expect(opened).toBe(2)
  // A touch brings the page back after the host has deactivated it, which opens the third
  // connection.
  document.dispatchEvent(new Event('touchstart'))
  await soon(() => game.isConnected.value).toBe(true)

  game.reconnect()
  await game.leave()
  // The same touch must not revive a page that was left, nor may the reconnect requested just
  // before, so the count stays at 3.
  document.dispatchEvent(new Event('touchstart'))
  await pause(1300)
  expect(opened).toBe(3)
})

test('a connection lost while the page is hidden is opened again when the page is visible', async () => {
  const game = show(() => useWebSocket({ onNextRound: () => {} }))
  await soon(() => subscriptionsOf(world)).toEqual([NEXT])
  function setHidden(value: boolean) {
    // Without `configurable`, the second call couldn't change the value and would throw.
    Object.defineProperty(document, 'hidden', { value, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  setHidden(true)
  panel('/operator', 'Drop the connection')
  await soon(() => game.isConnected.value).toBe(false)
  // Longer than the 3 seconds after which the first new attempt is due, so a visible page would
  // have connected by now.
  await pause(3300)
  expect(opened).toBe(1)
  setHidden(false)
  await soon(() => subscriptionsOf(world)).toEqual([NEXT])
})

test.each(['connected', 'waiting to try again'])('a page left while %s leaves no timers', async (state) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'], shouldAdvanceTime: true })
  const game = show(() => useWebSocket({ onNextRound: () => {} }))
  await soon(() => subscriptionsOf(world)).toEqual([NEXT])
  if (state !== 'connected') {
    panel('/operator', 'Drop the connection')
    // From here on, the timer for the next attempt is pending, and leaving the page must clear it.
    await soon(() => game.reconnectAttempts.value).toBe(1)
  }
  await game.leave()
  await soon(() => sockets.size).toBe(0)
  // Wait a moment until the socket is closed. Timers for a heartbeat or for the next attempt to connect run for seconds,
  // so they would still be there.
  await pause(100)
  expect(vi.getTimerCount()).toBe(0)
})

test('a reset clears the timers of a session, and its pages receive what happens after it', async () => {
  const onNextRound = vi.fn()
  show(() => useWebSocket({ onNextRound }))
  await soon(() => subscriptionsOf(world)).toEqual([NEXT])
  const stale = vi.fn()
  later(world, 'round', 1, stale)
  // The subscription has already called `onListen`. Clearing it leaves only the call that the
  // reset causes for the new world.
  onListen.mockClear()
  panel('/reset')
  // A request that began before the reset may still hold the old world. Its timer must not run
  // either.
  later(world, 'from a slow request', 1, stale)

  const fresh = worldOf(token)!
  expect(onListen).toHaveBeenCalledOnce()
  expect(onListen.mock.calls[0][0]).toBe(fresh)
  later(fresh, 'round', 1, stale)
  // Uses the same name as the timer before it and so replaces it. By the time `new` arrives after
  // 20 ms, the stale timers of 1 ms would have run.
  later(fresh, 'round', 20, () => push(fresh, NEXT, 'new'))
  push(world, NEXT, 'old')
  await soon(() => onNextRound.mock.calls).toEqual([['new']])
  expect(stale).not.toHaveBeenCalled()
})
