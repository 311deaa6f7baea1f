import type { Key } from '#shell/i18n'
import type { SquareTask } from './requests'

interface Destination {
  path: string
  query?: { type: number }
  /**
   * The text of the task's only button, which opens the page. Rewards of tasks with this field are not claimed in the
   * list.
   */
  only?: Key
}

const boost: Destination = { path: '/my-donation', query: { type: 1 }, only: '去助力' }
const vouchers: Destination = { path: '/my-donation', query: { type: 2 }, only: '去参与' }

/** Tasks that are completed on a page of this page set. For all others, the host opens a screen. */
export const DESTINATIONS: Partial<Record<string, Destination>> = {
  LOTTERY_DONATE: boost,
  LUCKY_GET_TICKET: boost,
  LOTTERY_TICKET_WINNER: vouchers,
  LUCKY_TICKET_WINNER: vouchers,
  LUCKY_3: { path: '/lucky3/home', only: '去参与' },
  LUCKY_SHARE_WIN_RECORD: { path: '/my-lottery/winning' },
  LUCKY_ENVELOPE_RAFFLE: { path: '/envelope' },
}

/** The task as the host expects it. The host knows two task codes without the "2" that the server adds at their end. */
export const forHost = (task: SquareTask): SquareTask => ({
  ...task,
  taskCode: task.taskCode?.replace(/^(LOTTERY_DAILY_RED_GAME|LUCKY_DAILY_PLEDGE)2$/, '$1'),
})

const WITHOUT_PROGRESS = [
  'LOTTERY_TICKET_WINNER',
  'LUCKY_ENVELOPE_RAFFLE',
  'LUCKY_GET_TICKET',
  'LUCKY_TICKET_WINNER',
  'LUCKY_3',
]

/** The description of a task, with the progress for tasks that have one. */
export function describe({
  taskCode,
  content,
  targetQuantity,
  finishQuantity,
  finishNumber,
  canFinishNumber,
}: SquareTask) {
  if (!content || taskCode === 'LOTTERY_INVITE_BEGINNER_TASK') return ''
  if (WITHOUT_PROGRESS.includes(taskCode)) return content
  const [done, goal] = targetQuantity ? [finishQuantity, targetQuantity] : [finishNumber, canFinishNumber]
  return `${content} (${done ?? 0}/${goal ?? 0})`
}

/** Which buttons and texts a task shows. A task without a limit can be claimed and continued at the same time. */
export function offersOf({ waitReceiveNum, finishNumber, canFinishNumber }: SquareTask, claimableToday: boolean) {
  const waits = waitReceiveNum > 0
  return {
    claim: waits && claimableToday,
    tomorrow: waits && !claimableToday,
    go: (!waits && finishNumber < canFinishNumber) || canFinishNumber < 0,
    done: !waits && finishNumber === canFinishNumber,
  }
}
