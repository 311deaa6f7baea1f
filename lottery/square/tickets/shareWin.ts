import { host } from '#shell/host'
import { pick } from '../parts/format'
import type { LotteryWin } from './requests'

/** Opens the host's share screen. Resolves to whether the user has shared the win. */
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
