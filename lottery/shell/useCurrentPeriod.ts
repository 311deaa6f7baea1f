import { computed, shallowRef, watch } from 'vue'
import { RequestFailure, resultOf, useRepeatedRequest } from '#common'
import { SESSION_EXPIRED } from '#common/server/failure'
import { CurrentInfoAPI, type LotteryCurrentInfo, type LotteryDrawRecord } from './requests'

/** Follows today's period of the ticket lottery, with the live coin prices, until it is drawn. */
export function useCurrentPeriod() {
  const { latest, failed, restart } = useRepeatedRequest(() => resultOf(CurrentInfoAPI()), {
    every: 5000,
    until: (info) => info?.drawRecord,
    untilFailure: (failure) => failure instanceof RequestFailure && failure.reply?.code === SESSION_EXPIRED,
  })

  /** The last answer that told anything. */
  const info = shallowRef<LotteryCurrentInfo>()
  watch(latest, (told) => told && (info.value = told), { flush: 'sync' })

  /** The record of the draw; until then the period's number and the live prices. */
  const period = computed<LotteryDrawRecord>(
    () => info.value?.drawRecord ?? { lotteryPeriods: info.value?.lotteryPeriods, ...info.value?.lotteryCoinPrice },
  )

  return { info, period, failed, restart }
}
