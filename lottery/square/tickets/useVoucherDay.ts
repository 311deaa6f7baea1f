import { readTime, useCountDown, useRecord, type LoadedRecord } from '#common'
import { TodayExchangedCouponsAPI, type TicketVoucherDay } from './requests'

export interface VoucherDay extends LoadedRecord<TicketVoucherDay> {
  /**
   * Whether vouchers can be used now, by the server's time. The first and the last second of the daily period are
   * included.
   */
  isOpen(): boolean
}

/** Loads the user's vouchers, today's limit, and the daily period in which they can be used. */
export function useVoucherDay(): VoucherDay {
  const loaded = useRecord(async () => {
    const reply = await TodayExchangedCouponsAPI()
    // Without the server's time, it is unknown whether vouchers can be used now, so ignore the reply.
    return reply.systemTime ? reply : undefined
  })
  const day = loaded.record
  const opening = useCountDown(() => ({ until: day.value?.startTime, now: day.value?.systemTime }))
  const closing = useCountDown(() => ({
    until: Number(readTime(day.value?.endTime)) + 1000,
    now: day.value?.systemTime,
  }))
  return { ...loaded, isOpen: () => !opening.value.seconds && closing.value.seconds > 0 }
}
