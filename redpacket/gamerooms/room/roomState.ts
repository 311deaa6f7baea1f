import { ref, shallowRef } from 'vue'
import { decimal } from '#common/money/amounts'
import type { Id } from '#common/server/records'
import { listOf } from '#common/server/results'
import { READ_LAG_MS } from '#common/server/recentChanges'
import { isWaiting, RoomStatus } from '../codes'
import type { RoomMemberNotice, RoomRecordNotice } from '../notices'
import type { GameRoom, RoomClaimResult, RoomMember, RoomPlay, RoomPlayRecord, RoomRule } from '../requests'

/** The server's three replies to one load of the room. */
export interface Loaded {
  room: GameRoom
  play: RoomPlay
  rule: RoomRule
}

/** What a load has brought. Some loads bring only the room; `play` and `rule` then stay as they are. */
type Update = Pick<Loaded, 'room'> & Partial<Loaded>

export const isSame = (one: Id | null | undefined, other: Id | null | undefined) =>
  Boolean(one) && String(one) === String(other)

export const isClaimed = (round: RoomClaimResult | undefined) => decimal(round?.curLoginUserClaim).gt(0)

const withoutDuplicates = (members: RoomMember[]) =>
  members.filter(({ userId }, index) => !members.slice(0, index).some((earlier) => isSame(earlier.userId, userId)))

/** Adds a player, in the first empty seat if there is one. */
function withPlayer(members: RoomMember[], userId: Id) {
  if (members.some((member) => isSame(member.userId, userId))) return members
  const free = members.findIndex((member) => !member.userId)
  return free < 0 ? [...members, { userId }] : members.map((member, seat) => (seat === free ? { userId } : member))
}

/**
 * The state of a game room, from the server's replies, live notices and the user's own actions. For some seconds after
 * a change, the server may still reply with old data, so recent changes are applied again after each reply.
 */
export function createRoomState() {
  /** The latest replies. Replaced only when a load finishes, because each replacement restarts the count-downs. */
  const loaded = shallowRef<Loaded>()
  const status = ref<number>()
  const hasJoined = ref(false)
  /** Whether the game has ended. Once true, this stays true, even if a later reply is outdated. */
  const hasEnded = ref(false)
  const members = shallowRef<RoomMember[]>([])
  /** The rounds so far, newest first. */
  const rounds = shallowRef<RoomPlayRecord[]>([])
  /** Whether the user has sent the next round, but `rounds` doesn't contain it yet. */
  const hasSent = ref(false)

  let changes: { at: number; change: () => void; isOfVisit: boolean }[] = []
  // Loads are numbered in the order in which they start.
  let lastStarted = 0
  /** The number of the load that brought the rounds. */
  let lastOfGame = 0
  /**
   * The number of the load that brought the room. Can be higher than `lastOfGame`, since some loads bring only the
   * room.
   */
  let lastOfRoom = 0

  /** Makes a change now, and again after each reply that may be too old to contain it. */
  function applyChange(change: () => void, isOfVisit = false) {
    change()
    changes.push({ at: performance.now(), change, isOfVisit })
  }

  /**
   * Clears what may be outdated when the user opens the room again: the last replies, from which the count-downs start,
   * and the changes of members. Players may have joined or left since then without a notice to this page.
   */
  function beginVisit() {
    loaded.value = undefined
    changes = changes.filter(({ isOfVisit }) => !isOfVisit)
  }

  function apply(update: Update) {
    const { room, play } = update
    // A room never returns to an earlier status, so a lower one is outdated.
    status.value = Math.max(status.value ?? 0, Number(room.roomStatus) || 0)
    hasJoined.value = Boolean(room.curUserJoin)
    hasEnded.value ||= status.value === RoomStatus.ended
    members.value = withoutDuplicates(listOf(room.recordVos))
    if (play?.playRecords) rounds.value = listOf(play.playRecords)
    if (play) hasSent.value = false
    loaded.value = { play: {}, rule: {}, ...loaded.value, ...update }
  }

  /**
   * Call this when a load starts, and call the returned function with the outcome of the load. That function applies
   * the outcome, unless a newer load has already brought all data, and returns whether it has done so.
   */
  function beginLoad() {
    const own = ++lastStarted
    const readFrom = performance.now() - READ_LAG_MS
    return (outcome: Update | undefined) => {
      if (!outcome || own < lastOfGame) return false
      if (outcome.play) lastOfGame = own
      const newerRoom = own < lastOfRoom ? loaded.value?.room : undefined
      apply(newerRoom ? { ...outcome, room: newerRoom } : outcome)
      lastOfRoom = Math.max(lastOfRoom, own)
      for (const { at, change } of changes) if (at > readFrom) change()
      return true
    }
  }

  const takeRecord = ({ id, gameRound, luckyUserId, luckyUserAddress, recordMsgPojo }: RoomRecordNotice) =>
    applyChange(() => {
      if (isWaiting(status.value)) status.value = RoomStatus.started
      hasSent.value = false
      const king = luckyUserId ? { luckyUserId, luckyUserAddress } : {}
      rounds.value = rounds.value.some((round) => isSame(round.id, id))
        ? rounds.value.map((round) => (isSame(round.id, id) ? { ...round, ...king } : round))
        : [{ id, gameRound, recordMsgPojo, ...king }, ...rounds.value]
    })

  const takeMember = ({ joinOrLeave, userId }: RoomMemberNotice) =>
    applyChange(() => {
      if (!userId) return
      members.value = joinOrLeave
        ? withPlayer(members.value, userId)
        : members.value.filter((member) => !isSame(member.userId, userId))
    }, true)

  const takeClaim = (redPacketId: Id, { curLoginUserClaim, curLoginUserClaimStatus }: RoomClaimResult) =>
    applyChange(() => {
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
    /**
     * Call this when the server has accepted a round that the user has sent. `after` is the number of rounds before it.
     * If a notice has already added the new round to `rounds`, `hasSent` stays false.
     */
    takeSend: (after: number) => applyChange(() => (hasSent.value = rounds.value.length === after)),
  }
}

const states = new Map<string, ReturnType<typeof createRoomState>>()

/**
 * Returns the state of a room. It is kept between visits, as the server may still send outdated data on the next one.
 */
export function roomStateOf(id: string) {
  const state = states.get(id) ?? createRoomState()
  states.set(id, state)
  state.beginVisit()
  return state
}
