import { computed, shallowRef, watch } from 'vue'
import { RequestFailure, resultOf, useCountDown, useRepeatedRequest } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { CurrentInfoAPI, type LotteryCurrentInfo, type LotteryDrawRecord } from './requests'

/** Seconds from the answer with the draw to the next look: the next period opens overnight. */
const DRAWN_LASTS = 60

/**
 * Follows the current period of the ticket lottery, with the live coin prices, until it is drawn, and then the next one.
 * `onNext` runs when that has opened on a page that showed the one before.
 */
export function useCurrentPeriod(onNext?: () => void) {
  const { latest, failed, restart } = useRepeatedRequest(() => resultOf(CurrentInfoAPI()), {
    every: 5000,
    until: (info) => info?.drawRecord,
    untilFailure: (failure) => failure instanceof RequestFailure && failure.reply?.code === SESSION_EXPIRED,
  })

  /** The last answer that told anything. */
  const info = shallowRef<LotteryCurrentInfo>()
  watch(latest, (told) => told && (info.value = told), { flush: 'sync' })
  useCountDown(() => info.value?.drawRecord && { seconds: DRAWN_LASTS }, restart)

  /** The record of the draw; until then the period's number and the live prices. */
  const period = computed<LotteryDrawRecord>(
    () => info.value?.drawRecord ?? { lotteryPeriods: info.value?.lotteryPeriods, ...info.value?.lotteryCoinPrice },
  )
  watch(
    () => String(period.value.lotteryPeriods ?? ''),
    (now, before) => now && before && onNext?.(),
  )

  /** Nothing has been told yet, but the next answer may. */
  const waiting = computed(() => !info.value && !failed.value)

  return { info, period, waiting, failed, restart }
}
