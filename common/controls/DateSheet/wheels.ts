const PARTS = ['year', 'month', 'day', 'hour', 'minute'] as const

/** A wheel with its selected value and the range to choose from. */
export interface Wheel {
  part: (typeof PARTS)[number]
  value: number
  first: number
  last: number
}

export type DateUnit = Exclude<Wheel['part'], 'hour'>

/** Splits a time into year, month (1 to 12), day, hour and minute, in the phone's time zone. */
export function partsOf(moment: number): number[] {
  const date = new Date(moment)
  return [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes()]
}

/** The reverse of `partsOf`. Missing parts count as the first day of the year or month, or as midnight. */
export function momentOf([year, month = 1, day = 1, hour = 0, minute = 0]: number[]): number {
  return new Date(year, month - 1, day, hour, minute).getTime()
}

/**
 * Returns the wheels from the year down to `unit`. The range of each depends on the values to its left; its own value is the
 * one in that range that is nearest to `wanted`.
 */
export function wheelsFor(wanted: number[], unit: DateUnit, min: number, max: number): Wheel[] {
  const earliest = partsOf(min)
  const latest = partsOf(Math.max(min, max))
  const values: number[] = []
  return PARTS.slice(0, PARTS.indexOf(unit) + 1).map((part, index) => {
    const isAt = (limit: number[]) => values.every((value, left) => value === limit[left])
    const days = new Date(values[0], values[1], 0).getDate()
    const first = isAt(earliest) ? earliest[index] : [0, 1, 1, 0, 0][index]
    const last = isAt(latest) ? latest[index] : [0, 12, days, 23, 59][index]
    const value = Math.min(Math.max(wanted[index] ?? first, first), last)
    values.push(value)
    return { part, value, first, last }
  })
}
