import { ref, shallowRef } from 'vue'
import { decimal, toast, usePayment, type Amount } from '#common'
import { t } from '#shell/i18n'
import type { TicketCode } from '../tickets/requests'
import { LuckyTaskReceiveAPI, ReceiveTicketAPI, type TaskClaim } from './requests'

/** 1 = tasks for tickets, 2 = for lucky value. */
export type TaskType = 1 | 2

/** Claims of one task or of many, on either board, and what they have brought. */
export function useTaskClaims() {
  const tickets = shallowRef<TicketCode[]>([])
  const showsTickets = ref(false)
  const luck = ref<Amount>()
  const showsLuck = ref(false)

  const tellNothing = () => toast(t('沒有可領取的獎勵'))
  const steps = {
    take: (claim: TaskClaim) => claim,
    row: ({ taskCode, receiveYesterday }: TaskClaim) => taskCode ?? (receiveYesterday ? 'yesterday' : 'all'),
    empty: null,
    isClaim: true,
  }

  // Several tasks may be claimed at once: what comes while the popup is open joins what it shows.
  const claims = {
    1: usePayment({
      ...steps,
      name: 'ticket claim',
      send: ReceiveTicketAPI,
      done(gained) {
        if (!gained?.length) return tellNothing()
        tickets.value = showsTickets.value ? [...tickets.value, ...gained] : gained
        showsTickets.value = true
      },
    }),
    2: usePayment({
      ...steps,
      name: 'lucky value claim',
      send: LuckyTaskReceiveAPI,
      done(gained) {
        if (!decimal(gained).gt(0)) return tellNothing()
        luck.value = showsLuck.value ? decimal(luck.value).plus(decimal(gained)).toFixed() : gained
        showsLuck.value = true
      },
    }),
  }
  return { claims, tickets, showsTickets, luck, showsLuck }
}
