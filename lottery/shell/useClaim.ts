import { computed, ref, shallowRef } from 'vue'
import { toast, usePayment, type Guard } from '#common'
import { entriesOf } from '#common/action/terms'
import { t, type Key } from './i18n'

interface Steps<Order, Reward> {
  name: string
  /** Returns what to claim. Leave it out to claim everything. */
  take?: () => Order | undefined
  guards?: Guard<Order>[]
  send: (order: NoInfer<Order>) => Promise<Reward[]>
  booked?: () => void
  /** The toast if the server answers without rewards. */
  nothing: Key
}

/** Claims rewards, and keeps them for the popup that shows them. */
export function useClaim<Reward, Order = undefined>({ nothing, ...steps }: Steps<Order, Reward>) {
  const paid = shallowRef<Reward[]>()
  const isPaidShown = ref(false)
  const paidOrder = ref<string>()

  const { busy: claiming, run: claim } = usePayment({
    ...steps,
    isClaim: true,
    empty: null,
    done(rewards, { order }) {
      if (!rewards.length) return toast(t(nothing))
      paid.value = rewards
      paidOrder.value = entriesOf(order)
      isPaidShown.value = true
    },
  })

  /**
   * Whether the reward that `take` returns has been claimed on this page. The server may still list it as unclaimed,
   * since its reads lag behind.
   */
  const isPaid = computed(() => paidOrder.value !== undefined && paidOrder.value === entriesOf(steps.take?.()))

  return { claiming, claim, paid, isPaidShown, isPaid }
}
