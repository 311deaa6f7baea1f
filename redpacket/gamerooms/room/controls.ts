import { isOneOf } from '../../envelopes/codes'
import { FirstRoundRule, isWaiting, RoomStatus } from '../codes'
import type { GameRoom, RoomPlayRecord, RoomRule } from '../requests'
import { isSame } from './roomState'

export interface Situation {
  /** The user's id, empty until the host has answered. */
  me: string
  room: GameRoom
  rule: RoomRule
  status: number | undefined
  hasJoined: boolean
  newest: RoomPlayRecord | undefined
  /** The remaining seconds of each count-down. */
  left: { start: number; dissolve: number; send: number }
}

/**
 * Whether it is the user's turn to send a round. The luck king of a round sends the next one. `firstRoundRule` says who sends
 * the first.
 */
export const hasTurn = ({ me, room, newest }: Pick<Situation, 'me' | 'room' | 'newest'>) =>
  newest
    ? isSame(newest.luckyUserId, me) && !(Number(newest.gameRound) >= Number(room.gameRound))
    : isSame(room.userId, me) && isOneOf(room.firstRoundRule, FirstRoundRule.initiator)

/** Which buttons the room shows, by the user's role and the room's state. */
export function controlsOf(situation: Situation) {
  const { me, room, rule, status, hasJoined, left } = situation
  const isInitiator = isSame(room.userId, me)
  const isGuest = Boolean(me) && !isInitiator
  const waits = isWaiting(status)
  const hasWaited = Number(room.roomStratDuration) * 60 - left.start > Number(room.mauStratDuration) * 60
  const isEnough = Number(room.joinCount) >= Number(rule.startGameJoin)

  return {
    startEarly: isInitiator && waits && Boolean(room.roomStratDuration) && isEnough && hasWaited,
    dissolve: hasJoined && isInitiator && status === RoomStatus.created && left.dissolve > 0,
    share: hasJoined && isInitiator && waits,
    leave: hasJoined && isGuest && waits,
    send: hasJoined && status === RoomStatus.started && left.send > 0 && hasTurn(situation),
    join: !hasJoined && waits,
  }
}

export const inBrackets = (time: string | number) => `（${time}s）`

/** The time until the start: in seconds for the last minute, in minutes and seconds before. */
export const startText = ({ seconds, minutes }: { seconds: number; minutes: string }) =>
  seconds > 0 ? inBrackets(seconds > 60 ? minutes : seconds) : ''
