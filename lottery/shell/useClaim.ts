import { computed, ref, shallowRef } from 'vue'
import { toast, usePayment, type Guard } from '#common'
import { entriesOf } from '#common/action/terms'
import { t, type Key } from './i18n'

interface Steps<Order, Reward> {
  name: string
  /** What is claimed. Without it, all that waits. */
  take?: () => Order | undefined
  guards?: Guard<Order>[]
  send: (order: NoInfer<Order>) => Promise<Reward[]>
  booked?: () => void
  /** The toast for an answer without rewards. */
  nothing: Key
}

/** Claims rewards, and keeps what was paid for the popup that shows it. */
export function useClaim<Reward, Order = undefined>({ nothing, ...steps }: Steps<Order, Reward>) {
  const paid = shallowRef<Reward[]>()
  const showsPaid = ref(false)
  const paidOrder = ref<string>()

  const { busy: claiming, run: claim } = usePayment({
    ...steps,
    isClaim: true,
    empty: null,
    done(rewards, { order }) {
      if (!rewards.length) return toast(t(nothing))
      paid.value = rewards
      paidOrder.value = entriesOf(order)
      showsPaid.value = true
    },
  })

  /** Whether what `take` finds has been paid. The server's next answers may still say that it waits. */
  const isPaid = computed(() => paidOrder.value !== undefined && paidOrder.value === entriesOf(steps.take?.()))

  return { claiming, claim, paid, showsPaid, isPaid }
}
