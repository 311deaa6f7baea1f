import dayjs from 'dayjs'
import type { ListQuery } from '../requests'

/** The index that means "no option chosen". */
export const NONE = -1

/**
 * The period of a filter. It is either a preset, such as the last 7 days, or runs from one day to another. `dateIndex`
 * is the index of the preset. `startTime` and `endTime` are the midnights at the start of the two days.
 */
export interface Period {
  dateIndex: number
  startTime?: number
  endTime?: number
}

const PRESET_DAYS = [7, 30, 90]
const REST_OF_DAY_MS = 86_399_000

export function periodQuery({ dateIndex, startTime, endTime }: Period, now = Date.now()): ListQuery {
  const days = PRESET_DAYS[dateIndex]
  if (days) return { startTime: +dayjs(now).subtract(days, 'day').startOf('day'), endTime: now + REST_OF_DAY_MS }
  return { startTime, endTime: endTime && endTime + REST_OF_DAY_MS }
}
