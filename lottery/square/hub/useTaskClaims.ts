import { ref, shallowRef } from 'vue'
import { decimal, toast, usePayment, type Amount } from '#common'
import { t } from '#shell/i18n'
import type { TicketCode } from '../tickets/requests'
import { LuckyTaskReceiveAPI, ReceiveTicketAPI, type TaskClaim } from './requests'

/** 1 for tasks that bring tickets, 2 for lucky value. */
export type TaskType = 1 | 2

/** Claims the rewards of tasks, and keeps them for the popups that show them. */
export function useTaskClaims() {
  const tickets = shallowRef<TicketCode[]>([])
  const areTicketsShown = ref(false)
  const luck = ref<Amount>()
  const isLuckShown = ref(false)

  const toastNoRewards = () => toast(t('沒有可領取的獎勵'))
  const steps = {
    take: (claim: TaskClaim) => claim,
    row: ({ taskCode, receiveYesterday }: TaskClaim) => taskCode ?? (receiveYesterday ? 'yesterday' : 'all'),
    empty: null,
    isClaim: true,
  }

  // Several claims may run at the same time. Rewards that arrive while the popup is open are added to it.
  const claims = {
    1: usePayment({
      ...steps,
      name: 'ticket claim',
      send: ReceiveTicketAPI,
      done(gained) {
        if (!gained?.length) return toastNoRewards()
        tickets.value = areTicketsShown.value ? [...tickets.value, ...gained] : gained
        areTicketsShown.value = true
      },
    }),
    2: usePayment({
      ...steps,
      name: 'lucky value claim',
      send: LuckyTaskReceiveAPI,
      done(gained) {
        if (!decimal(gained).gt(0)) return toastNoRewards()
        luck.value = isLuckShown.value ? decimal(luck.value).plus(decimal(gained)).toFixed() : gained
        isLuckShown.value = true
      },
    }),
  }
  return { claims, tickets, areTicketsShown, luck, isLuckShown }
}
