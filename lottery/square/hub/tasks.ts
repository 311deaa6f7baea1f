import type { Key } from '#shell/i18n'
import type { SquareTask } from './requests'

interface Destination {
  path: string
  query?: { type: number }
  /**
   * If set, the task has only one button, with this text. The button opens `path`. The rewards of such a task are not
   * claimed in the task list.
   */
  only?: Key
}

const boost: Destination = { path: '/my-donation', query: { type: 1 }, only: '去助力' }
const vouchers: Destination = { path: '/my-donation', query: { type: 2 }, only: '去参与' }

/** The pages where tasks are completed, by task code. For all other tasks, the host opens one of its own screens. */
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

/**
 * Which buttons and texts a task shows. If a task has no limit, the buttons to claim and to continue can show together.
 */
export function offersOf({ waitReceiveNum, finishNumber, canFinishNumber }: SquareTask, claimableToday: boolean) {
  const waits = waitReceiveNum > 0
  return {
    claim: waits && claimableToday,
    tomorrow: waits && !claimableToday,
    go: (!waits && finishNumber < canFinishNumber) || canFinishNumber < 0,
    done: !waits && finishNumber === canFinishNumber,
  }
}
