/*
 * Keeps the day's task progress per world and turns finished tasks into tickets or lucky value. A
 * fixed list of drafts is joined with the stored progress into a board, which both the list
 * endpoints and the claims read. Other features report progress through finishTask or the
 * lotteryTask chain handler; a claim then marks the finishes as received and pays them. The daily
 * step carries unclaimed tickets over as one number and clears the progress.
 */
import type { LotteryTaskBoard, LuckyTaskBoard, SquareTask, TaskClaim } from '#lottery/square/hub/requests'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { slice, type World } from '#simulator/server/world'
import { startOfToday, total } from './chance'
import { bookLuck, luckCauses } from './luckyValue'
import { giveTickets, isOpen, tickets } from './tickets'

/**
 * Simulates the two boards of tasks. Tasks whose codes begin with LOTTERY bring tickets, the others bring lucky value.
 */

type Draft = [group: number, code: string, name: string, content: string, reward: number, times: number]

/**
 * The code's prefix selects the board, and the group selects the list within it. A times value of
 * -1 never counts up in finishTask, since 0 < -1 is false, so such a row stays at zero progress
 * and has nothing to claim.
 */
const drafts: Draft[] = [
  [1, 'LOTTERY_DAILY_SIGN', 'Daily check-in', 'Open Yaro and check in', 1, 1],
  [1, 'LOTTERY_DAILY_POST', 'Post in your feed', 'Share a moment with your friends', 2, 1],
  [1, 'LOTTERY_DAILY_RED_GAME', 'Play a chain envelope', 'Join a round in a game room', 1, 3],
  [1, 'LOTTERY_DAILY_BUY_ENVELOPE', 'Buy envelopes', 'Buy envelopes with Brix or USDT', 2, 2],
  [2, 'LOTTERY_DONATE', 'Boost the prize pool', '', 1, -1],
  [2, 'LOTTERY_TICKET_WINNER', 'Use a voucher', 'Every voucher becomes a ticket', 1, -1],
  [3, 'LOTTERY_INVITE_BEGINNER_TASK', 'Invite a friend', 'Your friend completes the beginner tasks', 5, 10],
  [1, 'LUCKY_DAILY_PLEDGE', 'Stake Brix today', 'Join any engagement package', 20, 1],
  [1, 'LUCKY_DAILY_GIFT', 'Send a gift', 'Send a gift to a creator', 10, 2],
  [1, 'LUCKY_SHARE_WIN_RECORD', 'Share a win', 'Tell your friends of a prize', 2, 3],
  [2, 'LUCKY_GET_TICKET', 'Get a ticket', 'Every ticket brings lucky points', 3, -1],
  [2, 'LUCKY_ENVELOPE_RAFFLE', 'Envelope draw', 'Turn envelopes into lucky points', 9, -1],
  [2, 'LUCKY_3', 'Play Lucky 3', 'A guess that misses brings lucky points', 1, -1],
]

/**
 * Both fields count finishes, not rewards. The difference is what can still be claimed, so
 * received must not exceed finished.
 */
interface Progress {
  finished: number
  received: number
}

const state = slice('square tasks', (world) => ({
  progress: (world.user.isNew
    ? {}
    : {
        LOTTERY_DAILY_SIGN: { finished: 1, received: 0 },
        LOTTERY_DAILY_POST: { finished: 1, received: 1 },
        LUCKY_DAILY_GIFT: { finished: 1, received: 0 },
      }) as Record<string, Progress>,
  /** Tickets that were earned yesterday, but too late to be claimed on the same day. */
  late: world.user.isNew ? 0 : 2,
}))

/**
 * Stores an empty record on the first read of a code and returns the stored object itself, so
 * changes made by callers persist.
 */
const progressOf = (world: World, code: string) => (state(world).progress[code] ??= { finished: 0, received: 0 })

/**
 * Builds a snapshot of one board. The task holds counts, while waiting and received are multiplied
 * by the reward: a 2-ticket task finished once and claimed once has waiting 0 and received 2.
 */
function boardOf(world: World, kind: 'LOTTERY' | 'LUCKY') {
  return drafts
    .filter(([, code]) => code.startsWith(kind))
    .map(([group, taskCode, taskName, content, reward, canFinishNumber]) => {
      const { finished, received } = progressOf(world, taskCode)
      const task: SquareTask = {
        taskCode,
        taskName,
        content,
        finishNumber: finished,
        canFinishNumber,
        waitReceiveNum: finished - received,
        receiveNum: received,
        [kind === 'LOTTERY' ? 'lotteryCount' : 'luckyNumber']: reward,
      }
      return { group, task, waiting: task.waitReceiveNum * reward, received: received * reward }
    })
}

type Board = ReturnType<typeof boardOf>

/**
 * Groups 1 to 3 are present even when empty, as group 3 is on the LUCKY board.
 */
const taskMapOf = (board: Board) =>
  Object.fromEntries([1, 2, 3].map((group) => [group, board.flatMap((row) => (row.group === group ? row.task : []))]))

/**
 * Counts one finish up to the draft's limit. With a limit of 3, the fourth call changes nothing.
 * An unknown code has limit 0, so it never advances.
 */
export function finishTask(world: World, taskCode: string) {
  const times = drafts.find(([, code]) => code === taskCode)?.[5] ?? 0
  const progress = progressOf(world, taskCode)
  if (progress.finished < times) progress.finished++
}

/** Marks the finished tasks as received, and returns them. Refuses if there are none. */
function receive(world: World, board: Board, taskCode?: string) {
  // Rows with nothing waiting are dropped, so a repeated claim is refused. Without a task code,
  // all waiting rows of the board are claimed.
  const due = board.filter(({ task, waiting }) => waiting && (!taskCode || task.taskCode === taskCode))
  if (!due.length) refuse(260006, 'There is nothing to claim yet')
  // This updates the stored progress but not the board rows. Their waiting values still hold the
  // amounts from before the claim, which the callers need for paying.
  for (const { task } of due) progressOf(world, task.taskCode).received = task.finishNumber
  return due
}

/**
 * Claims either today's tasks or the tickets carried over. Both need an open window, and both give
 * tickets for the current period. The task name passed on marks the tickets as earned by tasks.
 */
function receiveTickets(world: World, { taskCode, receiveYesterday }: TaskClaim) {
  if (!isOpen(world)) refuse(260002, 'Tickets can be claimed again tomorrow')
  if (!receiveYesterday)
    return receive(world, boardOf(world, 'LOTTERY'), taskCode).flatMap(({ task: { taskName }, waiting }) =>
      giveTickets(world, waiting, { taskName }),
    )
  const { late } = state(world)
  if (!late) refuse(260006, 'There is nothing to claim yet')
  // The carried tickets are claimed all at once, so the count is cleared and a second claim is
  // refused.
  state(world).late = 0
  return giveTickets(world, late, { taskName: 'Yesterday’s tasks' })
}

export default feature({
  endpoints: [
    endpoint<unknown, LotteryTaskBoard>('POST', '/lottery/task', (world) => {
      // The amount that can be claimed is shown as 0 while the window is closed, in line with the
      // refusal in receiveTickets. Carried tickets are reported separately and are not part of it.
      const board = boardOf(world, 'LOTTERY')
      return {
        taskMap: taskMapOf(board),
        todayReceive: tickets(world).filter(({ taskName, createAt }) => taskName && createAt >= startOfToday()).length,
        yesterdayWaitReceive: state(world).late,
        currentCanReceive: isOpen(world) ? total(board.map(({ waiting }) => waiting)) : 0,
        receiveStatus: isOpen(world),
      }
    }),
    endpoint<unknown, LuckyTaskBoard>('POST', '/lucky/task/list', (world) => {
      const board = boardOf(world, 'LUCKY')
      return { taskMap: taskMapOf(board), receiveAmount: total(board.map(({ received }) => received)) }
    }),
    endpoint<TaskClaim>('POST', '/lottery/receive/ticket', (world, { body }) => receiveTickets(world, body)),
    endpoint<TaskClaim>('POST', '/lucky/task/receive', (world, { body }) => {
      const due = receive(world, boardOf(world, 'LUCKY'), body.taskCode)
      for (const { task, waiting } of due)
        bookLuck(world, { amount: waiting, billType: luckCauses.task, taskName: task.taskName })
      return total(due.map(({ waiting }) => waiting))
    }),
  ],

  chain: {
    // Returns true even if the code is unknown or the task has reached its limit.
    lotteryTask(world, task) {
      finishTask(world, String(Reflect.get(task, 'taskCode')))
      return true
    },
  },

  daily(world) {
    // The arguments are evaluated before the assignment, so the sum still sees the old progress.
    // One unclaimed check-in gives late = 1. The new value replaces the previous late count, and
    // unclaimed lucky value is not carried over.
    Object.assign(state(world), { late: total(boardOf(world, 'LOTTERY').map(({ waiting }) => waiting)), progress: {} })
  },
})
