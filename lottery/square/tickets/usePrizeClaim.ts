import { ref, shallowRef } from 'vue'
import { usePayment, type Guard } from '#common'
import { ReceivePrizeAPI, type LotteryWin, type PrizeClaim } from './requests'

/** Claims wins, and keeps what was paid for `WinningModal`. */
export function usePrizeClaim(steps: { take: () => PrizeClaim | undefined; guards?: Guard<PrizeClaim>[] }) {
  const paid = shallowRef<LotteryWin[]>()
  const showsPaid = ref(false)
  const { busy: claiming, run: claim } = usePayment({
    ...steps,
    name: 'prize claim',
    send: ReceivePrizeAPI,
    empty: null,
    done(wins) {
      paid.value = wins
      showsPaid.value = true
    },
  })
  return { claiming, claim, paid, showsPaid }
}
