import { decimal, isKnown, type AmountLike } from '#common/money/amounts'
import type { Id } from '#common/server/records'
import { listOf } from '#common/server/results'
import { isOneOf, type Code } from '../codes'
import { LuckyBoxActivityStatus as Status, LuckyBoxLotteryType, LuckyJoinOrderStatus } from './codes'
import type { LuckyBox, LuckyBoxAwardItem, LuckyJoinOrder } from './requests'

export const BOX_TIME = 'YYYY.MM.DD HH:mm:ss'

/** Whether the box is in progress. A missing status means that it is open. */
export const isRunning = (status: Code | undefined) =>
  isOneOf(Number(status) || Status.open, Status.open, Status.closed)

export const isDrawn = (status: Code | undefined) => isOneOf(status, Status.drawn)

export const isDissolved = (status: Code | undefined) => isOneOf(status, Status.dissolved)

export const hasWon = ({ awardStatus }: LuckyJoinOrder) => isOneOf(awardStatus, LuckyJoinOrderStatus.won)

/** The total that the winners of a prize get. Undefined while an amount or the number of winners is unknown. */
export const worthOf = ({ perAwardFee, awardVotes }: LuckyBoxAwardItem) =>
  isKnown(perAwardFee) && isKnown(awardVotes) ? decimal(perAwardFee).times(awardVotes) : undefined

/** How much of a progress bar is filled, in percent. An empty bar still shows a little colour. */
export const percentFull = (joined: AmountLike, target: AmountLike) =>
  decimal(joined).gt(0) && decimal(target).gt(0)
    ? Math.min(100, decimal(joined).times(100).div(decimal(target)).toNumber())
    : 2

/** The lucky codes that the user has got for joining, by the box's id. A list is empty if the server has sent no code. */
const givenCodes = new Map<string, string[]>()

export function noteJoin(id: Id, code?: string) {
  const earlier = givenCodes.get(String(id)) ?? []
  givenCodes.set(String(id), code ? [...earlier, code] : earlier)
}

/** Adds the user's latest participations to a box, since the server's answers may lack them for some seconds. */
export function addOwnJoins(id: Id, box: LuckyBox): LuckyBox {
  const given = givenCodes.get(String(id))
  if (!given) return box
  const known = listOf(box.joinOrderVos)
  const missing = given.filter((code) => !known.some(({ awardCode }) => String(awardCode) === String(code)))
  if (box.participateStatus && !missing.length) return box
  return {
    ...box,
    participateStatus: true,
    joinOrderVos: [...known, ...missing.map((awardCode) => ({ awardCode }))],
    totalJoinVotes: Number(box.totalJoinVotes ?? 0) + missing.length,
  }
}

/** What the user can do with a box besides sharing it. `await` means that they have joined and wait for the draw. */
export function offerOf(box: LuckyBox): 'join' | 'joinAgain' | 'joinFree' | 'await' | undefined {
  if (box.owner || !isOneOf(box.activityStatus, Status.open)) return undefined
  if (isOneOf(box.lotteryType, LuckyBoxLotteryType.free)) return box.participateStatus ? 'await' : 'joinFree'
  if (!isOneOf(box.lotteryType, LuckyBoxLotteryType.paid)) return undefined
  if (!box.participateStatus) return 'join'
  return (box.joinOrderVos?.length ?? 0) < Number(box.joinRule?.joinVotes) ? 'joinAgain' : undefined
}
