import { shallowReactive, watch } from 'vue'
import { readTime, type Moment } from '../format/time'

export interface MonthGroup<Row> {
  /** Year and month, such as "2026-3"; '' for rows without a valid time. */
  key: string
  year: number
  month: number
  /** The rows, with a block for each loaded page. So a new page doesn't change the blocks that are already shown. */
  blocks: Row[][]
}

/** Groups the rows of a paged list by month, in the order in which the months first appear. */
export function useMonthGroups<Row>(pages: Row[][], momentOf: (row: Row) => Moment | null | undefined) {
  const groups = shallowReactive<MonthGroup<Row>[]>([])
  let firstPage: Row[] | undefined
  let grouped = 0

  function add(page: Row[]) {
    let block: Row[] = []
    let last: MonthGroup<Row> | undefined
    for (const row of page) {
      const time = readTime(momentOf(row))
      const key = time?.format('YYYY-M') ?? ''
      let group = groups.find((known) => known.key === key)
      if (!group) {
        group = { key, year: time?.year() ?? 0, month: time ? time.month() + 1 : 0, blocks: shallowReactive([]) }
        groups.push(group)
      }
      if (group !== last) {
        block = []
        group.blocks.push(block)
        last = group
      }
      block.push(row)
    }
  }

  watch(
    () => [pages[0], pages.length],
    () => {
      if (pages[0] !== firstPage) {
        groups.length = 0
        grouped = 0
        firstPage = pages[0]
      }
      for (; grouped < pages.length; grouped++) add(pages[grouped])
    },
    { immediate: true },
  )
  return groups
}
