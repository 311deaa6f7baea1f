import { computed, nextTick, onScopeDispose, ref } from 'vue'
import {
  followPayments,
  onSuccess,
  readStored,
  readTime,
  resultOf,
  useAction,
  useCountDown,
  usePayment,
  usePeople,
  useRecord,
  type Id,
} from '#common'
import { host } from '#shell/host'
import { hasRounds, isOver, isWaiting } from '../codes'
import type { RoomRecordNotice, RoomStatusNotice } from '../notices'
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
} from '../requests'
import { useRoomSocket } from '../RoomSocket'
import { controlsOf } from './controls'
import { createRoomState, isClaimed, isSame } from './roomState'

/** A start may be told before it can be read. */
const SECOND_LOOK = 2000

async function fetchRoom(id: string) {
  const [room, play = {}, rule = {}] = await Promise.all([
    findRoom(id),
    resultOf(gameRoomDetailPlay({ id })),
    resultOf(gameRoomRule({})),
  ])
  return room && { room, play, rule }
}

/** Feeds a room's state from server and channel for as long as its page is there. */
export function useRoom(id: string) {
  const state = createRoomState()
  const { loaded, status, members, rounds } = state
  const room = computed(() => loaded.value?.room)
  const people = usePeople(host, 'getUserInfosUpdate')
  const me = readStored('meUid')

  const tab = ref<'players' | 'game'>('players')
  /** The loads that the user waits for. */
  const awaited = ref(0)
  const failed = ref(false)

  let isLeft = false
  let isFollowing = false
  let secondLook: ReturnType<typeof setTimeout> | undefined
  function stopFollowing() {
    isFollowing = false
    clearTimeout(secondLook)
  }
  onScopeDispose(() => {
    isLeft = true
    stopFollowing()
  })

  const sendTime = useRecord(() => gameRoomSendCountDown({ id: room.value?.id ?? id }))

  async function load(kind: 'awaited' | 'pulled' | 'quiet' = 'awaited') {
    if (!id || isLeft) return false
    const before = status.value
    const finish = state.beginLoad()
    if (kind === 'awaited') awaited.value++
    const outcome = await fetchRoom(id).catch(() => null)
    if (isLeft) return false
    if (kind === 'awaited') awaited.value--
    failed.value = outcome === null
    if (!finish(outcome ?? undefined) || !outcome) return Boolean(outcome)

    // What happens in other rooms must not take the user's tab away.
    const isNews = kind === 'awaited' || (kind === 'quiet' && status.value !== before)
    if (!hasRounds(status.value)) tab.value = 'players'
    else if (isNews) tab.value = 'game'
    // A quiet load comes from the channel, and must not open it again where the host has closed it meanwhile.
    if (kind !== 'quiet' && !isOver(status.value)) {
      isFollowing = true
      socket.activate(outcome.room.id)
    }
    void people.ask(members.value.map(({ userId }) => userId))
    void people.ask(rounds.value.flatMap((round) => [round.recordMsgPojo?.sendUserId, round.luckyUserId || null]))
    void sendTime.reload()
    return true
  }

  const loadClaim = (redPacketId: Id) =>
    onSuccess(gameRoomClaimResult({ id: redPacketId }), (claim) => state.takeClaim(redPacketId, claim))

  function onRecord(notice: RoomRecordNotice) {
    if (!notice.id) return
    const known = rounds.value.find((round) => isSame(round.id, notice.id))
    if (isWaiting(status.value)) tab.value = 'game'
    state.takeRecord(notice)
    void people.ask([notice.recordMsgPojo?.sendUserId, notice.luckyUserId || null])
    if (!known && !notice.luckyUserId) return
    const envelope = (known ?? notice).recordMsgPojo
    if (envelope && !isClaimed(known)) void loadClaim(envelope.redPacketId)
    void sendTime.reload()
  }

  /** It names no room, so only a load can tell whether it meant this one. */
  async function onStatus(notice: RoomStatusNotice) {
    if (isOver(status.value)) return
    const before = status.value
    await load('quiet')
    if (!isFollowing || !notice.status || status.value !== before) return
    clearTimeout(secondLook)
    secondLook = setTimeout(() => isOver(status.value) || load('quiet'), SECOND_LOOK)
  }

  const socket = useRoomSocket({
    onRecord,
    onStatus,
    onDeactivate: stopFollowing,
    onMember(notice) {
      state.takeMember(notice)
      if (notice.joinOrLeave) void people.ask([notice.userId])
    },
  })
  void load()
  followPayments({
    restart() {
      loaded.value = undefined
      void load()
    },
    // A game goes on meanwhile.
    replace: () => load(isWaiting(status.value) ? 'awaited' : 'pulled'),
  })

  const startLeft = useCountDown(() => ({ seconds: room.value?.startCountDown }), load)
  const dissolveLeft = useCountDown(() => ({ seconds: room.value?.cancelRoomCountDown }))
  const sendLeft = useCountDown(() => {
    const { sendRedPacketEndDate, currentSystemDate } = sendTime.record.value ?? {}
    return { seconds: readTime(sendRedPacketEndDate)?.diff(readTime(currentSystemDate), 'second') }
  })

  const controls = computed(
    () =>
      loaded.value &&
      controlsOf({
        ...loaded.value,
        me,
        status: status.value,
        hasJoined: state.hasJoined.value,
        newest: rounds.value[0],
        left: { start: startLeft.value.seconds, dissolve: dissolveLeft.value.seconds, send: sendLeft.value.seconds },
      }),
  )

  const starting = useAction({ take: () => ({ id }), send: gameRoomManualStart, reload: load })
  const sending = usePayment({
    name: 'round',
    take: () => !state.hasSent.value && room.value && { id: room.value.id, after: rounds.value.length },
    send: (order) => gameRoomManualCreate({ id: order.id }),
    empty: null,
    async done(_result, { order }) {
      // The load that follows the payment begins first: its reply may still lack the round.
      await nextTick()
      state.takeSend(order.after)
    },
  })

  const openedId = ref<Id>('')
  const isOpened = ref(false)
  const opening = usePayment({
    name: 'share',
    take: ({ recordMsgPojo }: RoomPlayRecord) => recordMsgPojo && { redPacketId: recordMsgPojo.redPacketId },
    send: gameRoomManualClaim,
    empty: null,
    booked: (_result, { redPacketId }) => void loadClaim(redPacketId),
    done(_result, { order }) {
      openedId.value = order.redPacketId
      isOpened.value = true
    },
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
