import { usePayment, type Id } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { PledgeChange } from './records'
import { pledge_rerun } from './requests'

/** Re-invests a matured order. It is the page's: the sheet in which it begins goes with its order. */
export const useRerun = (done: (newId: Id | undefined) => void) =>
  usePayment({
    name: 're-investment',
    take: (change: PledgeChange) => change,
    guards: [backedUp, confirmedSilently],
    send: pledge_rerun,
    empty: null,
    done,
  })
