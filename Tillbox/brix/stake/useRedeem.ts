import { askUser, useAction } from '#common'
import { t } from '#shell/i18n'
import { useSending } from '../useSending'
import type { PledgeOrder } from './records'
import { pledge_redeem } from './requests'

interface Sequel {
  booked: (order: PledgeOrder) => void
  done: (order: PledgeOrder) => void
  unknown?: () => void
  reload?: () => unknown
}

const agrees = () =>
  askUser({
    title: t('pledgeRecords.TS'),
    message: t('pledgeRecords.NSFQRSH'),
    no: t('record.cancel'),
    yes: t('record.redemption'),
  })

/** Redeems a matured order. The Brix stay the user's, so that the host is not asked. */
export function useRedeem({ booked, done, ...sequel }: Sequel) {
  const { sending, noting } = useSending()
  const { run } = useAction({
    take: (order: PledgeOrder) => order,
    guards: [({ wait }) => wait(agrees())],
    send: ({ id }) => noting(pledge_redeem({ id })),
    booked: (_result, order) => booked(order),
    done: (_result, { order }) => done(order),
    ...sequel,
  })
  return { redeem: run, isRedeeming: sending }
}
