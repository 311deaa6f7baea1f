import { ref, shallowRef } from 'vue'
import { toast, usePayment, type Guard } from '#common'
import { t } from '#shell/i18n'
import { ReceivePrizeAPI, type LotteryWin, type PrizeClaim } from './requests'

/** Claims wins, and keeps what was paid for `WinningModal`. */
export function usePrizeClaim(steps: { take: () => PrizeClaim | undefined; guards?: Guard<PrizeClaim>[] }) {
  const paid = shallowRef<LotteryWin[]>()
  const showsPaid = ref(false)
  const { busy: claiming, run: claim } = usePayment({
    ...steps,
    name: 'prize claim',
    isClaim: true,
    send: ReceivePrizeAPI,
    empty: null,
    done(wins) {
      if (!wins.length) return toast(t('沒有可領取的獎勵'))
      paid.value = wins
      showsPaid.value = true
    },
  })
  return { claiming, claim, paid, showsPaid }
}
