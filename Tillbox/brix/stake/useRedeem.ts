import { ref } from 'vue'
import { amountAsSent, askUser, usePayment } from '#common'
import { t } from '#shell/i18n'
import { endings } from './endings'
import { PledgeStatus, type PledgeOrder } from './records'
import { pledge_redeem } from './requests'

interface Sequel {
  booked?: (order: PledgeOrder) => void
  done: (order: PledgeOrder) => void
}

/** A matured order is redeemed or re-invested: while one of them is under way, the other can't begin. */
export const ENDING = 'redemption of a stake'

const agrees = ({ pledgeAmount }: PledgeOrder) =>
  askUser({
    title: t('pledgeRecords.TS'),
    message: `${amountAsSent(pledgeAmount)} BRIX\n${t('pledgeRecords.NSFQRSH')}`,
    no: t('record.cancel'),
    yes: t('record.redemption'),
  })

/** Redeems a matured order. The Brix stay the user's, so that the host is not asked. */
export function useRedeem({ booked, done }: Sequel) {
  /** Not while the user is asked. */
  const isRedeeming = ref(false)
  const { run: redeem } = usePayment({
    name: ENDING,
    row: ({ id }) => id,
    take: (order: PledgeOrder) => order.pledgeStatus === PledgeStatus.matured && { id: order.id, terms: { order } },
    guards: [({ order: { terms }, wait }) => wait(agrees(terms.order))],
    send({ id }) {
      isRedeeming.value = true
      return pledge_redeem({ id }).finally(() => (isRedeeming.value = false))
    },
    empty: null,
    booked(_result, { terms }) {
      endings.note(terms.order, { pledgeStatus: PledgeStatus.redeeming })
      booked?.(terms.order)
    },
    done: (_result, { order: { terms } }) => done(terms.order),
  })
  return { redeem, isRedeeming }
}
