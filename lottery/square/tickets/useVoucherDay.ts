import { readTime, useCountDown, useRecord, type LoadedRecord } from '#common'
import { TodayExchangedCouponsAPI, type TicketVoucherDay } from './requests'

export interface VoucherDay extends LoadedRecord<TicketVoucherDay> {
  /** Whether vouchers can be used now, by the server's clock: both ends of the window count as inside. */
  isOpen(): boolean
}

/** Today's vouchers, and the daily window for their use. */
export function useVoucherDay(): VoucherDay {
  const loaded = useRecord(async () => {
    const told = await TodayExchangedCouponsAPI()
    // Without the server's time nobody knows what can be used today.
    return told.systemTime ? told : undefined
  })
  const day = loaded.record
  const opening = useCountDown(() => ({ until: day.value?.startTime, now: day.value?.systemTime }))
  const closing = useCountDown(() => ({
    until: Number(readTime(day.value?.endTime)) + 1000,
    now: day.value?.systemTime,
  }))
  return { ...loaded, isOpen: () => !opening.value.seconds && closing.value.seconds > 0 }
}
