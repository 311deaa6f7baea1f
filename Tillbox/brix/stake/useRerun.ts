import { usePayment, type Id } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import type { Chooser } from './records'
import { pledge_rerun } from './requests'
import { changeOf } from './rules'
import { termsOf } from './termsOf'
import { ENDING } from './useRedeem'
import { withinLimit } from './withinLimit'

/** Re-invests a matured order. It is the page's: the sheet in which it begins goes with its order. */
export const useRerun = (sheet: () => Chooser | null | undefined, done: (newId: Id | undefined) => void) =>
  usePayment({
    name: ENDING,
    take: () => sheet()?.change,
    guards: [termsOf(sheet), withinLimit, backedUp, confirmedSilently],
    send: (order) => pledge_rerun(changeOf(order)),
    empty: null,
    done,
  })
