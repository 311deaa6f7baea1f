import { ref } from 'vue'
import { askUser, usePayment } from '#common'
import { t } from '#shell/i18n'
import type { PledgeOrder } from './records'
import { pledge_redeem } from './requests'

interface Sequel {
  booked?: (order: PledgeOrder) => void
  done: (order: PledgeOrder) => void
}

const agrees = () =>
  askUser({
    title: t('pledgeRecords.TS'),
    message: t('pledgeRecords.NSFQRSH'),
    no: t('record.cancel'),
    yes: t('record.redemption'),
  })

/** Redeems a matured order. The Brix stay the user's, so that the host is not asked. */
export function useRedeem({ booked, done }: Sequel) {
  /** Not while the user is asked. */
  const isRedeeming = ref(false)
  const { run: redeem } = usePayment({
    name: 'redemption of a stake',
    take: (order: PledgeOrder) => order,
    guards: [({ wait }) => wait(agrees())],
    send({ id }) {
      isRedeeming.value = true
      return pledge_redeem({ id }).finally(() => (isRedeeming.value = false))
    },
    empty: null,
    booked: (_result, order) => booked?.(order),
    done: (_result, { order }) => done(order),
  })
  return { redeem, isRedeeming }
}
