import { usePayment, type Id } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { Change } from './records'
import { pledge_rerun } from './requests'
import { changeOf } from './rules'
import { ENDING } from './useRedeem'
import { withinLimit } from './withinLimit'

/** Re-invests a matured order. It is the page's: the sheet in which it begins goes with its order. */
export const useRerun = (change: () => Change | undefined, done: (newId: Id | undefined) => void) =>
  usePayment({
    name: ENDING,
    take: change,
    guards: [withinLimit, backedUp, confirmedSilently],
    send: (order) => pledge_rerun(changeOf(order)),
    empty: null,
    done,
  })
