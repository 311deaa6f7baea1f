import { ref, shallowRef } from 'vue'
import { decimal } from '#common/money/amounts'
import type { Id } from '#common/server/records'
import { listOf } from '#common/server/results'
import { READ_LAG_MS } from '#common/server/recentChanges'
import { isWaiting, RoomStatus } from '../codes'
import type { RoomMemberNotice, RoomRecordNotice } from '../notices'
import type { GameRoom, RoomClaimResult, RoomMember, RoomPlay, RoomPlayRecord, RoomRule } from '../requests'

/** The three replies of one load. */
export interface Loaded {
  room: GameRoom
  play: RoomPlay
  rule: RoomRule
}

/** One of the room alone leaves the rest as it is. */
type News = Pick<Loaded, 'room'> & Partial<Loaded>

export const isSame = (one: Id | null | undefined, other: Id | null | undefined) =>
  Boolean(one) && String(one) === String(other)

export const isClaimed = (round: RoomClaimResult | undefined) => decimal(round?.curLoginUserClaim).gt(0)

const onceEach = (members: RoomMember[]) =>
  members.filter(({ userId }, index) => !members.slice(0, index).some((earlier) => isSame(earlier.userId, userId)))

/** A newcomer takes the first empty seat. */
function seated(members: RoomMember[], userId: Id) {
  if (members.some((member) => isSame(member.userId, userId))) return members
  const taken = members.findIndex((member) => !member.userId)
  return taken < 0 ? [...members, { userId }] : members.map((member, seat) => (seat === taken ? { userId } : member))
}

/**
 * What is known of a room, from loads and from what happens between them. A reply may be older than what has happened
 * lately, so that is applied again on top of it.
 */
export function createRoomState() {
  /** Replaced only by a load, so that count-downs may start from it. */
  const loaded = shallowRef<Loaded>()
  const status = ref<number>()
  const hasJoined = ref(false)
  /** Once true, it stays so. */
  const hasEnded = ref(false)
  const members = shallowRef<RoomMember[]>([])
  /** The newest first. */
  const rounds = shallowRef<RoomPlayRecord[]>([])
  /** The user has sent a round that has not arrived yet. */
  const hasSent = ref(false)

  let changes: { at: number; change: () => void; isOfVisit: boolean }[] = []
  let lastBegun = 0
  let lastApplied = 0
  /** The room may have been read alone since. */
  let lastOfRoom = 0

  function happen(change: () => void, isOfVisit = false) {
    change()
    changes.push({ at: performance.now(), change, isOfVisit })
  }

  /** Count-downs start from a new reply. Players may have come and gone without a notice to this page. */
  function beginVisit() {
    loaded.value = undefined
    changes = changes.filter(({ isOfVisit }) => !isOfVisit)
  }

  function apply(news: News) {
    const { room, play } = news
    // No room goes back to an earlier one.
    status.value = Math.max(status.value ?? 0, Number(room.roomStatus) || 0)
    hasJoined.value = Boolean(room.curUserJoin)
    hasEnded.value ||= status.value === RoomStatus.ended
    members.value = onceEach(listOf(room.recordVos))
    if (play?.playRecords) rounds.value = listOf(play.playRecords)
    if (play) hasSent.value = false
    loaded.value = { play: {}, rule: {}, ...loaded.value, ...news }
  }

  /** What it returns takes the load's outcome, and tells whether that was applied: not after a newer one. */
  function beginLoad() {
    const own = ++lastBegun
    const readFrom = performance.now() - READ_LAG_MS
    return (outcome: News | undefined) => {
      if (!outcome || own < lastApplied) return false
      if (outcome.play) lastApplied = own
      const newerRoom = own < lastOfRoom ? loaded.value?.room : undefined
      apply(newerRoom ? { ...outcome, room: newerRoom } : outcome)
      lastOfRoom = Math.max(lastOfRoom, own)
      for (const { at, change } of changes) if (at > readFrom) change()
      return true
    }
  }

  const takeRecord = ({ id, gameRound, luckyUserId, luckyUserAddress, recordMsgPojo }: RoomRecordNotice) =>
    happen(() => {
      if (isWaiting(status.value)) status.value = RoomStatus.started
      hasSent.value = false
      const king = luckyUserId ? { luckyUserId, luckyUserAddress } : {}
      rounds.value = rounds.value.some((round) => isSame(round.id, id))
        ? rounds.value.map((round) => (isSame(round.id, id) ? { ...round, ...king } : round))
        : [{ id, gameRound, recordMsgPojo, ...king }, ...rounds.value]
    })

  const takeMember = ({ joinOrLeave, userId }: RoomMemberNotice) =>
    happen(() => {
      if (!userId) return
      members.value = joinOrLeave
        ? seated(members.value, userId)
        : members.value.filter((member) => !isSame(member.userId, userId))
    }, true)

  const takeClaim = (redPacketId: Id, { curLoginUserClaim, curLoginUserClaimStatus }: RoomClaimResult) =>
    happen(() => {
      rounds.value = rounds.value.map((round) =>
        isSame(round.recordMsgPojo?.redPacketId, redPacketId) && !isClaimed(round)
          ? { ...round, curLoginUserClaim, curLoginUserClaimStatus }
          : round,
      )
    })

  return {
    loaded,
    status,
    hasJoined,
    hasEnded,
    members,
    rounds,
    hasSent,
    beginVisit,
    beginLoad,
    takeRecord,
    takeMember,
    takeClaim,
    takeJoin: () => void (hasJoined.value = true),
    /** The user has sent the round that follows so many. Its notice may have come before the reply. */
    takeSend: (after: number) => happen(() => (hasSent.value = rounds.value.length === after)),
  }
}

const states = new Map<string, ReturnType<typeof createRoomState>>()

/** The state of a room from its first visit on: when the user comes back, the server may still return what was before. */
export function roomStateOf(id: string) {
  const state = states.get(id) ?? createRoomState()
  states.set(id, state)
  state.beginVisit()
  return state
}
