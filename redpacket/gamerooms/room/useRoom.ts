import { computed, onScopeDispose, ref } from 'vue'
import {
  followPayments,
  ofUser,
  onSuccess,
  quietly,
  readTime,
  resultOf,
  useAction,
  useCountDown,
  usePayment,
  usePeople,
  useRecord,
  type Id,
} from '#common'
import { silenceFailure } from '#common/notices/failures'
import { READ_LAG_MS, readNewOrder } from '#common/server/recentChanges'
import { host } from '#shell/host'
import { noteClaim } from '../../envelopes/claims'
import { hasRounds, isOver, isWaiting, RoomStatus } from '../codes'
import type { RoomRecordNotice } from '../notices'
import {
  findRoom,
  gameRoomClaimResult,
  gameRoomDetailPlay,
  gameRoomManualClaim,
  gameRoomManualCreate,
  gameRoomManualStart,
  gameRoomRule,
  gameRoomSendCountDown,
  type RoomPlayRecord,
  type RoomRule,
} from '../requests'
import { useRoomSocket } from '../RoomSocket'
import { controlsOf, hasTurn } from './controls'
import { isClaimed, isSame, roomStateOf } from './roomState'

/**
 * How often to load the room while the live channel is down. Short, since the player whose turn it is has only seconds
 * to send the next round.
 */
const POLL_INTERVAL_MS = 5000
/**
 * How often to ask for the deadline of the user's turn. The server may announce the turn before it returns the
 * deadline.
 */
const TURN_RETRY_MS = 2000
/**
 * After a status notice or a new connection, the server may still reply with old data. So the room is loaded once more
 * after this time.
 */
const LATE_LOAD_MS = 4000

/** `find` makes the requests that are refused while the server doesn't know a new room yet. */
async function fetchRoom(id: string, ask: typeof resultOf, find: typeof readNewOrder, known?: RoomRule) {
  const [room, play = {}, rule = {}] = await Promise.all([
    find(() => ask(findRoom(id))),
    find(async () => (await ask(gameRoomDetailPlay({ id }))) ?? {}),
    known ?? ask(gameRoomRule({})),
  ])
  return room && { room, play, rule }
}

/** Keeps the state of one game room up to date, from the server and the live channel, until the page is left. */
export function useRoom(id: string) {
  const state = roomStateOf(id)
  const { loaded, status, members, rounds } = state
  const room = computed(() => loaded.value?.room)
  const people = usePeople(host, 'getUserInfosUpdate')

  const tab = ref<'players' | 'game'>('players')
  /** The number of `visible` loads in flight. */
  const pendingLoads = ref(0)
  const failed = ref(false)

  let isLeft = false
  let turnTimer: ReturnType<typeof setTimeout> | undefined
  let lateLoadTimer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => {
    isLeft = true
    clearTimeout(turnTimer)
    clearTimeout(lateLoadTimer)
  })

  /** Like `resultOf`, but shows no message after the user has left: it would appear on another page. */
  const ask: typeof resultOf = (call) =>
    resultOf(call).catch((failure: unknown) => {
      if (isLeft) silenceFailure(failure)
      throw failure
    })

  const sendTime = useRecord(() => gameRoomSendCountDown({ id: room.value?.id ?? id }))

  async function loadTurn(retries = READ_LAG_MS / TURN_RETRY_MS) {
    if (status.value !== RoomStatus.started) return
    await sendTime.reload()
    clearTimeout(turnTimer)
    const isMine = room.value && hasTurn({ me: ofUser('uid'), room: room.value, newest: rounds.value[0] })
    if (isMine && !sendLeft.value.seconds && retries && !isLeft)
      turnTimer = setTimeout(loadTurn, TURN_RETRY_MS, retries - 1)
  }

  /**
   * Loads the room. `visible` loads show that the page is loading, `pulled` ones are for pull to refresh, and `quiet`
   * ones are started by the live channel.
   */
  async function load(kind: 'visible' | 'pulled' | 'quiet' = 'visible') {
    if (!id || isLeft) return false
    const before = status.value
    const finish = state.beginLoad()
    if (kind === 'visible') pendingLoads.value++
    const known = kind === 'quiet' ? loaded.value?.rule : undefined
    const find: typeof readNewOrder = loaded.value ? (read) => read() : readNewOrder
    const outcome = await fetchRoom(id, kind === 'quiet' ? quietly : ask, find, known).catch(() => null)
    if (isLeft) return false
    if (kind === 'visible') pendingLoads.value--
    failed.value = outcome === null
    if (!finish(outcome ?? undefined) || !outcome) return Boolean(outcome)

    // Open the tab of the game only after a `visible` load, or if a `quiet` one brings a new status. Otherwise, the
    // actions of other players would switch tabs while the user is reading.
    const isNews = kind === 'visible' || (kind === 'quiet' && status.value !== before)
    if (!hasRounds(status.value)) tab.value = 'players'
    else if (isNews) tab.value = 'game'
    // Quiet loads are started by the live channel. They don't activate it, since the host may have closed the channel
    // in the meantime.
    if (isOver(status.value)) socket.deactivate()
    else if (kind !== 'quiet') socket.activate(outcome.room.id)
    void people.ask(members.value.map(({ userId }) => userId))
    void people.ask(rounds.value.flatMap((round) => [round.recordMsgPojo?.sendUserId, round.luckyUserId || null]))
    void loadTurn()
    return true
  }

  const loadClaim = (redPacketId: Id) =>
    onSuccess(ask(gameRoomClaimResult({ id: redPacketId })), (claim) => state.takeClaim(redPacketId, claim))

  function onRecord(notice: RoomRecordNotice) {
    if (!notice.id) return
    const known = rounds.value.find((round) => isSame(round.id, notice.id))
    if (isWaiting(status.value)) tab.value = 'game'
    state.takeRecord(notice)
    // In a new round, the deadline of the previous turn no longer counts.
    if (!known) sendTime.record.value = undefined
    void people.ask([notice.recordMsgPojo?.sendUserId, notice.luckyUserId || null])
    if (!known && !notice.luckyUserId) return
    const envelope = (known ?? notice).recordMsgPojo
    if (envelope && !isClaimed(known)) void loadClaim(envelope.redPacketId)
    void loadTurn()
  }

  /**
   * Loads the latest data after a notice, since notices don't contain all that has changed. Before the game starts,
   * this loads only the room, and resolves to true if there was anything new.
   */
  async function loadNews() {
    if (!isWaiting(status.value)) return void (await load('quiet'))
    const finish = state.beginLoad()
    const now = await quietly(findRoom(id)).catch(() => undefined)
    if (!now || isLeft) return false
    // The game has moved on: load the room together with its rounds, so that they match.
    if (!loaded.value || Number(now.roomStatus) > Number(status.value)) return load('quiet')
    const isNews = now.joinCount !== room.value?.joinCount
    finish({ room: now })
    if (isNews) void people.ask(members.value.map(({ userId }) => userId))
    return isNews
  }

  /** Loads the room once more after `LATE_LOAD_MS`. Calling this again restarts the wait. */
  function loadLater() {
    clearTimeout(lateLoadTimer)
    lateLoadTimer = setTimeout(socket.requestLoad, LATE_LOAD_MS)
  }

  const socket = useRoomSocket({
    catchUp: {
      every: POLL_INTERVAL_MS,
      load: (hasMissed) => (hasMissed ? load('quiet') : loadNews()),
    },
    onRecord,
    onStatus({ status: hasStarted }) {
      // Once this room has its first round, a notice that a game has started is about another room.
      if (hasStarted && rounds.value.length) return
      socket.requestLoad()
      loadLater()
    },
    onConnect: loadLater,
    onMember(notice) {
      state.takeMember(notice)
      if (notice.joinOrLeave) void people.ask([notice.userId])
      // The initiator can start early once enough players have joined. Their number isn't in the notice, so load it.
      if (isSame(room.value?.userId, ofUser('uid'))) socket.requestLoad()
    },
  })
  void load()
  followPayments({
    restart() {
      loaded.value = undefined
      void load()
    },
    // Before the game starts, the page lets users pay to join. With outdated data, it might offer this to a user who
    // has already paid. So clear the data if the load fails.
    async replace() {
      if (!isWaiting(status.value)) return load('pulled')
      if (!(await load())) loaded.value = undefined
    },
    reload: () => load('pulled'),
  })

  const startLeft = useCountDown(() => ({ seconds: room.value?.startCountDown }), load)
  const dissolveLeft = useCountDown(() => ({ seconds: room.value?.cancelRoomCountDown }))
  // When the time is up, `loadTurn` asks for the deadline again: the count-down may have been that of the previous
  // turn.
  const sendLeft = useCountDown(() => {
    const { sendRedPacketEndDate, currentSystemDate } = sendTime.record.value ?? {}
    return { seconds: readTime(sendRedPacketEndDate)?.diff(readTime(currentSystemDate), 'second') }
  }, loadTurn)

  const controls = computed(
    () =>
      loaded.value &&
      controlsOf({
        ...loaded.value,
        me: ofUser('uid'),
        status: status.value,
        hasJoined: state.hasJoined.value,
        newest: rounds.value[0],
        left: { start: startLeft.value.seconds, dissolve: dissolveLeft.value.seconds, send: sendLeft.value.seconds },
      }),
  )

  const starting = useAction({ send: () => gameRoomManualStart({ id }), reload: load })
  const sending = usePayment({
    name: 'round',
    take: () =>
      room.value && { id: room.value.id, terms: { pays: room.value.roundAmount, after: rounds.value.length } },
    send: (order) => gameRoomManualCreate({ id: order.id }),
    empty: null,
    booked: (_result, { terms }) => state.takeSend(terms.after),
  })

  /** The id of the envelope that the user has opened last. */
  const openedId = ref<Id>('')
  const isOpened = ref(false)
  const opening = usePayment({
    name: 'share',
    isClaim: true,
    row: ({ redPacketId }) => redPacketId,
    take: ({ recordMsgPojo }: RoomPlayRecord) => recordMsgPojo && { redPacketId: recordMsgPojo.redPacketId },
    send: gameRoomManualClaim,
    empty: null,
    booked(_result, { redPacketId }) {
      noteClaim(redPacketId)
      openedId.value = redPacketId
      void loadClaim(redPacketId)
    },
    done: () => (isOpened.value = true),
  })

  return {
    ...state,
    room,
    tab,
    pendingLoads,
    failed,
    load,
    startLeft,
    dissolveLeft,
    sendLeft,
    controls,
    starting,
    sending,
    opening,
    openedId,
    isOpened,
  }
}
