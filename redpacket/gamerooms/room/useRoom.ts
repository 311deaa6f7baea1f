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
import { READ_LAG_MS } from '#common/server/recentChanges'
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

/** So often, without the channel, a room is loaded: a luck king has only seconds to send the next round. */
const WITHOUT_CHANNEL = 5000
/** A turn may be told before the time for it can be read: so often it is asked for again. */
const NEXT_LOOK = 2000
/** What a notice of a status has told, or one that was missed, may only be readable so long after it. */
const LATE_LOOK = 4000

async function fetchRoom(id: string, ask: typeof resultOf, known?: RoomRule) {
  const [room, play = {}, rule = {}] = await Promise.all([
    ask(findRoom(id)),
    ask(gameRoomDetailPlay({ id })),
    known ?? ask(gameRoomRule({})),
  ])
  return room && { room, play, rule }
}

/** Feeds a room's state from server and channel for as long as its page is there. */
export function useRoom(id: string) {
  const state = roomStateOf(id)
  const { loaded, status, members, rounds } = state
  const room = computed(() => loaded.value?.room)
  const people = usePeople(host, 'getUserInfosUpdate')

  const tab = ref<'players' | 'game'>('players')
  /** The loads that the user waits for. */
  const awaited = ref(0)
  const failed = ref(false)

  let isLeft = false
  let nextLook: ReturnType<typeof setTimeout> | undefined
  let lateLook: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => {
    isLeft = true
    clearTimeout(nextLook)
    clearTimeout(lateLook)
  })

  const sendTime = useRecord(() => gameRoomSendCountDown({ id: room.value?.id ?? id }))

  async function loadTurn(moreLooks = READ_LAG_MS / NEXT_LOOK) {
    if (status.value !== RoomStatus.started) return
    await sendTime.reload()
    clearTimeout(nextLook)
    const isMine = room.value && hasTurn({ me: ofUser('uid'), room: room.value, newest: rounds.value[0] })
    if (isMine && !sendLeft.value.seconds && moreLooks && !isLeft)
      nextLook = setTimeout(loadTurn, NEXT_LOOK, moreLooks - 1)
  }

  async function load(kind: 'awaited' | 'pulled' | 'quiet' = 'awaited') {
    if (!id || isLeft) return false
    const before = status.value
    const finish = state.beginLoad()
    if (kind === 'awaited') awaited.value++
    const known = kind === 'quiet' ? loaded.value?.rule : undefined
    const outcome = await fetchRoom(id, kind === 'quiet' ? quietly : resultOf, known).catch(() => null)
    if (isLeft) return false
    if (kind === 'awaited') awaited.value--
    failed.value = outcome === null
    if (!finish(outcome ?? undefined) || !outcome) return Boolean(outcome)

    // What others do must not take the user's tab away.
    const isNews = kind === 'awaited' || (kind === 'quiet' && status.value !== before)
    if (!hasRounds(status.value)) tab.value = 'players'
    else if (isNews) tab.value = 'game'
    // A quiet load comes from the channel, and must not open it again where the host has closed it meanwhile.
    if (isOver(status.value)) socket.deactivate()
    else if (kind !== 'quiet') socket.activate(outcome.room.id)
    void people.ask(members.value.map(({ userId }) => userId))
    void people.ask(rounds.value.flatMap((round) => [round.recordMsgPojo?.sendUserId, round.luckyUserId || null]))
    void loadTurn()
    return true
  }

  const loadClaim = (redPacketId: Id) =>
    onSuccess(gameRoomClaimResult({ id: redPacketId }), (claim) => state.takeClaim(redPacketId, claim))

  function onRecord(notice: RoomRecordNotice) {
    if (!notice.id) return
    const known = rounds.value.find((round) => isSame(round.id, notice.id))
    if (isWaiting(status.value)) tab.value = 'game'
    state.takeRecord(notice)
    // A turn ends with the round that it brings.
    if (!known) sendTime.record.value = undefined
    void people.ask([notice.recordMsgPojo?.sendUserId, notice.luckyUserId || null])
    if (!known && !notice.luckyUserId) return
    const envelope = (known ?? notice).recordMsgPojo
    if (envelope && !isClaimed(known)) void loadClaim(envelope.redPacketId)
    void loadTurn()
  }

  /**
   * A status notice names no room, and a member notice doesn't count. One reply tells what has become of a room that waits;
   * a game moves on in its rounds, which may take a second look.
   */
  async function look() {
    if (!isWaiting(status.value)) return void (await load('quiet'))
    const finish = state.beginLoad()
    const now = await quietly(findRoom(id)).catch(() => undefined)
    if (!now || isLeft) return false
    // Without the rest, the room alone would be offered with the rounds of before.
    if (!loaded.value || Number(now.roomStatus) > Number(status.value)) return load('quiet')
    const isNews = now.joinCount !== room.value?.joinCount
    finish({ room: now })
    if (isNews) void people.ask(members.value.map(({ userId }) => userId))
    return isNews
  }

  /** Each notice and each connect puts this look off. */
  function lookLater() {
    clearTimeout(lateLook)
    lateLook = setTimeout(socket.told, LATE_LOOK)
  }

  const socket = useRoomSocket({
    catchUp: {
      every: WITHOUT_CHANNEL,
      load: (hasMissed) => (hasMissed ? load('quiet') : look()),
    },
    onRecord,
    onStatus({ status: hasStarted }) {
      // Another game's start is no news to one that has its first round.
      if (hasStarted && rounds.value.length) return
      socket.told()
      lookLater()
    },
    onConnect: lookLater,
    onMember(notice) {
      state.takeMember(notice)
      if (notice.joinOrLeave) void people.ask([notice.userId])
      // Only they are offered the early start, for which so many must have joined.
      if (isSame(room.value?.userId, ofUser('uid'))) socket.told()
    },
  })
  void load()
  followPayments({
    restart() {
      loaded.value = undefined
      void load()
    },
    // A game goes on meanwhile. Before it, the old state would offer what has just been paid.
    async replace() {
      if (!isWaiting(status.value)) return load('pulled')
      if (!(await load())) loaded.value = undefined
    },
    reload: () => load('pulled'),
  })

  const startLeft = useCountDown(() => ({ seconds: room.value?.startCountDown }), load)
  const dissolveLeft = useCountDown(() => ({ seconds: room.value?.cancelRoomCountDown }))
  // Once the time is up, it is asked for again: it may have been that of the turn before.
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

  /** The envelope that was opened last. */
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
    awaited,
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
