import { ref, shallowRef } from 'vue'
import { decimal } from '#common/money/amounts'
import type { Id } from '#common/server/records'
import { listOf } from '#common/server/results'
import { isWaiting, RoomStatus } from '../codes'
import type { RoomMemberNotice, RoomRecordNotice } from '../notices'
import type { GameRoom, RoomClaimResult, RoomMember, RoomPlay, RoomPlayRecord, RoomRule } from '../requests'

/** The three replies of one load. */
export interface Loaded {
  room: GameRoom
  play: RoomPlay
  rule: RoomRule
}

export const isSame = (one: Id | null | undefined, other: Id | null | undefined) =>
  Boolean(one) && String(one) === String(other)

export const isClaimed = (round: RoomClaimResult | undefined) => decimal(round?.curLoginUserClaim).gt(0)

const onceEach = (members: RoomMember[]) =>
  members.filter(({ userId }, index) => !members.slice(0, index).some((earlier) => isSame(earlier.userId, userId)))

/**
 * What is known of a room, from loads and from what happens between them. A reply may have been written before a notice
 * that overtook it, so whatever was learnt while a load was on its way is applied again on top of it.
 */
export function createRoomState() {
  /** Replaced only by a load, so that count-downs may start from it. */
  const loaded = shallowRef<Loaded>()
  const status = ref<number>()
  const hasJoined = ref(false)
  /** Stays for the rest of the visit. */
  const hasEnded = ref(false)
  const members = shallowRef<RoomMember[]>([])
  /** The newest first. */
  const rounds = shallowRef<RoomPlayRecord[]>([])
  /** The user has sent a round that has not arrived yet. */
  const hasSent = ref(false)

  /** For each load on its way, the oldest first: what has happened since it left. */
  let underWay: (() => void)[][] = []

  function happen(change: () => void) {
    change()
    for (const since of underWay) since.push(change)
  }

  function apply({ room, play, rule }: Loaded) {
    status.value = Number(room.roomStatus)
    hasJoined.value = Boolean(room.curUserJoin)
    hasEnded.value ||= status.value === RoomStatus.ended
    members.value = onceEach(listOf(room.recordVos))
    if (play.playRecords) rounds.value = listOf(play.playRecords)
    hasSent.value = false
    loaded.value = { room, play, rule }
  }

  /** What it returns takes the load's outcome, and tells whether that was applied: not after a newer one. */
  function beginLoad() {
    const since: (() => void)[] = []
    underWay.push(since)
    return (outcome: Loaded | undefined) => {
      const place = underWay.indexOf(since)
      underWay = underWay.filter((_load, index) => (outcome ? index > place : index !== place))
      if (!outcome || place < 0) return false
      apply(outcome)
      for (const change of since) change()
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
        ? onceEach([...members.value, { userId }])
        : members.value.filter((member) => !isSame(member.userId, userId))
    })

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
    beginLoad,
    takeRecord,
    takeMember,
    takeClaim,
    takeJoin: () => happen(() => (hasJoined.value = true)),
    /** The user has sent the round that follows so many. Its notice may have come before the reply. */
    takeSend: (after: number) => happen(() => (hasSent.value = rounds.value.length === after)),
  }
}
