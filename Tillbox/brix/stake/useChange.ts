import type { Ref } from 'vue'
import { usePayment, type Guard, type Id } from '#common'
import { backedUp, confirmedSilently } from '../../assets/guards'
import { endings } from './endings'
import { PledgeStatus, type Change, type Chooser, type PledgeRule } from './records'
import { pledge_rerun } from './requests'
import { changeOf } from './rules'
import { ENDING_PAYMENT } from './useRedeem'
import { withinLimit } from './withinLimit'

interface ChangeSteps {
  name: string
  /** The sheet in which the user chooses the package. */
  sheet: () => Chooser | null | undefined
  rule?: Ref<PledgeRule | undefined>
  guards?: Guard<Change>[]
  send: typeof pledge_rerun
  booked: (newId: Id | undefined, order: Change) => void
  done: (newId: Id | undefined) => void
}

/** Moves an order into another package. Call this in the page and not in the sheet, which is unmounted once its order is gone. */
export const useChange = ({ name, sheet, rule, guards = [], send, booked, done }: ChangeSteps) =>
  usePayment({
    name,
    row: ({ recordId }) => recordId,
    take: () => sheet()?.change,
    needs: [{ ensure: async (maxAge) => (await sheet()?.ensure(maxAge)) ?? false }],
    guards: [withinLimit(rule), backedUp, ...guards],
    confirm: confirmedSilently,
    send: (order) => send(changeOf(order)),
    empty: null,
    booked,
    done,
  })

/** Re-invests a matured order. */
export const useRerun = (steps: Pick<ChangeSteps, 'sheet' | 'rule' | 'done'>) =>
  useChange({
    ...steps,
    name: ENDING_PAYMENT,
    send: pledge_rerun,
    booked: (rerunId, { recordId: id }) =>
      endings.note(
        { id, pledgeStatus: PledgeStatus.matured },
        { pledgeStatus: PledgeStatus.reinvested, rerunId, updateAt: undefined },
      ),
  })
