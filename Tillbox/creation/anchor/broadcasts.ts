import { readTime, rowsOf, usePagedList } from '#common'
import type { LiveRoomSummary } from '../records'
import { liveRoomHistorySelf } from '../requests'

/** The anchor's broadcasts: those of the last seven days, or all. */
export const useBroadcasts = (query7Day: boolean) =>
  usePagedList({
    pageSize: 20,
    endsOnShortPage: false,
    load: (page) => rowsOf(liveRoomHistorySelf({ ...page, query7Day })),
  })

/** How long a broadcast lasted, in whole minutes. Undefined if it has no end. */
export function minutesOf({ startTime, stopTime }: LiveRoomSummary): number | undefined {
  const start = readTime(startTime)
  return start && readTime(stopTime)?.diff(start, 'minute')
}
