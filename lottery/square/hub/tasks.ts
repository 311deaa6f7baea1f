import type { Key } from '#shell/i18n'
import type { SquareTask } from './requests'

interface Destination {
  path: string
  query?: { type: number }
  /** The task's only button; it is never claimed here. */
  only?: Key
}

const boost: Destination = { path: '/my-donation', query: { type: 1 }, only: '去助力' }
const vouchers: Destination = { path: '/my-donation', query: { type: 2 }, only: '去参与' }

/** Tasks that are done on a page of the square. All others are done at the host. */
export const DESTINATIONS: Partial<Record<string, Destination>> = {
  LOTTERY_DONATE: boost,
  LUCKY_GET_TICKET: boost,
  LOTTERY_TICKET_WINNER: vouchers,
  LUCKY_TICKET_WINNER: vouchers,
  LUCKY_3: { path: '/lucky3/home', only: '去参与' },
  LUCKY_SHARE_WIN_RECORD: { path: '/my-lottery/winning' },
  LUCKY_ENVELOPE_RAFFLE: { path: '/envelope' },
}

/** The host knows these two by their codes without the 2. */
export const forHost = (task: SquareTask): SquareTask => ({
  ...task,
  taskCode: task.taskCode?.replace(/^(LOTTERY_DAILY_RED_GAME|LUCKY_DAILY_PLEDGE)2$/, '$1'),
})

const UNCOUNTED = [
  'LOTTERY_TICKET_WINNER',
  'LUCKY_ENVELOPE_RAFFLE',
  'LUCKY_GET_TICKET',
  'LUCKY_TICKET_WINNER',
  'LUCKY_3',
]

export function describe({
  taskCode,
  content,
  targetQuantity,
  finishQuantity,
  finishNumber,
  canFinishNumber,
}: SquareTask) {
  if (!content || taskCode === 'LOTTERY_INVITE_BEGINNER_TASK') return ''
  if (UNCOUNTED.includes(taskCode)) return content
  const [done, goal] = targetQuantity ? [finishQuantity, targetQuantity] : [finishNumber, canFinishNumber]
  return `${content} (${done ?? 0}/${goal ?? 0})`
}

/** What a row offers; a task without a limit can be claimed and done again at once. */
export function offersOf({ waitReceiveNum, finishNumber, canFinishNumber }: SquareTask, claimableToday: boolean) {
  const waits = waitReceiveNum > 0
  return {
    claim: waits && claimableToday,
    tomorrow: waits && !claimableToday,
    go: (!waits && finishNumber < canFinishNumber) || canFinishNumber < 0,
    done: !waits && finishNumber === canFinishNumber,
  }
}
