import { ref, shallowRef } from 'vue'
import { useAction, type Guard } from '#common'
import { changingTickets } from './changes'
import { ReceivePrizeAPI, type LotteryWin, type PrizeClaim } from './requests'

/** Claims wins, and keeps what was paid for `WinningModal`. */
export function usePrizeClaim(steps: {
  take: () => PrizeClaim | undefined
  guards?: Guard<PrizeClaim>[]
  reload: () => unknown
}) {
  const paid = shallowRef<LotteryWin[]>()
  const showsPaid = ref(false)
  const { busy: claiming, run: claim } = useAction({
    ...steps,
    send: (order) => changingTickets(ReceivePrizeAPI(order)),
    done(wins) {
      paid.value = wins
      showsPaid.value = true
    },
  })
  return { claiming, claim, paid, showsPaid }
}
