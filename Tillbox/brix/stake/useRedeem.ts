import { ref } from 'vue'
import { amountAsSent, askUser, usePayment } from '#common'
import { t } from '#shell/i18n'
import { endings } from './endings'
import { PledgeStatus, type PledgeOrder } from './records'
import { pledge_redeem } from './requests'

interface RedeemSteps {
  booked?: (order: PledgeOrder) => void
  done: (order: PledgeOrder) => void
}

/** Redeeming and re-investing share this payment name, so that they can't both run for the same order. */
export const ENDING_PAYMENT = 'redemption of a stake'

const askToConfirm = ({ pledgeAmount }: PledgeOrder) =>
  askUser({
    title: t('pledgeRecords.TS'),
    message: `${amountAsSent(pledgeAmount)} BRIX\n${t('pledgeRecords.NSFQRSH')}`,
    no: t('record.cancel'),
    yes: t('record.redemption'),
  })

/** Redeems a matured order. The host needn't confirm this, because the Brix stay with the user. */
export function useRedeem({ booked, done }: RedeemSteps) {
  /** Whether the request is in flight. False while the user is asked to confirm. */
  const isRedeeming = ref(false)
  const { run: redeem } = usePayment({
    name: ENDING_PAYMENT,
    row: ({ id }) => id,
    take: (order: PledgeOrder) => order.pledgeStatus === PledgeStatus.matured && { id: order.id, terms: { order } },
    guards: [({ order: { terms }, wait }) => wait(askToConfirm(terms.order))],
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
