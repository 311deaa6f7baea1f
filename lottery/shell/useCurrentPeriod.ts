import { computed, shallowRef, watch } from 'vue'
import { RequestFailure, resultOf, useCountDown, useRepeatedRequest } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { CurrentInfoAPI, type LotteryCurrentInfo, type LotteryDrawRecord } from './requests'

/** How often to look for the next period after a draw. The next period opens overnight. */
const NEXT_PERIOD_POLL_SECONDS = 60

/**
 * Keeps the current period of the ticket lottery up to date, with live token prices until it is drawn. `onNext` runs
 * when the next period replaces it.
 */
export function useCurrentPeriod(onNext?: () => void) {
  const { latest, failed, restart } = useRepeatedRequest(() => resultOf(CurrentInfoAPI()), {
    every: 5000,
    until: (info) => info?.drawRecord,
    untilFailure: (failure) => failure instanceof RequestFailure && failure.reply?.code === SESSION_EXPIRED,
  })

  /** The latest answer that was not empty. */
  const info = shallowRef<LotteryCurrentInfo>()
  watch(latest, (reply) => reply && (info.value = reply), { flush: 'sync' })
  useCountDown(() => info.value?.drawRecord && { seconds: NEXT_PERIOD_POLL_SECONDS }, restart)

  /**
   * Before the draw, this holds the number of the period and the live token prices. After the draw, it holds the
   * result.
   */
  const period = computed<LotteryDrawRecord>(
    () => info.value?.drawRecord ?? { lotteryPeriods: info.value?.lotteryPeriods, ...info.value?.lotteryCoinPrice },
  )
  watch(
    () => String(period.value.lotteryPeriods ?? ''),
    (now, before) => now && before && onNext?.(),
  )

  /** True until the first answer has arrived or failed. */
  const waiting = computed(() => !info.value && !failed.value)

  return { info, period, waiting, failed, restart }
}
