import { isOneOf, type Code } from '../envelopes/codes'

/** Players can still join a `locked` room, but the initiator can no longer dissolve it. */
export const RoomStatus = { created: 1, locked: 2, started: 3, ended: 4, cancelled: 5 } as const

/** Why a room was cancelled. All codes except `dissolved` mean that too few players had joined. */
export const RoomCancelType = { dissolved: 1 } as const

export const FirstRoundRule = { initiator: 1, participants: 2 } as const

export const GameRuleType = { play: 1, firstRound: 2 } as const

export const GameResultLabel = { grandSlam: 2 } as const

/** Whether the game has yet to start, so that players can still join and leave. */
export const isWaiting = (status: Code | undefined) => isOneOf(status, RoomStatus.created, RoomStatus.locked)

export const hasRounds = (status: Code | undefined) => isOneOf(status, RoomStatus.started, RoomStatus.ended)

export const isOver = (status: Code | undefined) => isOneOf(status, RoomStatus.ended, RoomStatus.cancelled)
