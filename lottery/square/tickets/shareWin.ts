import { host } from '#shell/host'
import { pick } from '../parts/format'
import type { LotteryWin } from './requests'

/** Answers whether the user has shared it. */
export const shareWin = (win: LotteryWin) =>
  host.ask(
    'lotteryShare',
    pick(win, [
      'id',
      'rewardLevel',
      'lotteryTicket',
      'amount',
      'currency',
      'lotteryDrawTicket',
      'lotteryPeriods',
      'rewardType',
      'shareStatus',
    ]),
  )
