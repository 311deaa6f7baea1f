/*
 * Tests a paged list together with the grouping of its rows by month. Most tests hold each request
 * open in `waiting` and answer it by hand, so they can check what is shown while an answer is due
 * and what happens when a newer request overtakes it. An answer of undefined stands for a failed
 * request. The last test passes the list's `pages` to `useMonthGroups`, which follows them through
 * a watcher.
 */
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { useMonthGroups } from './useMonthGroups'
import { usePagedList } from './usePagedList'

/** A `load` whose answers the test gives by hand: `waiting` has the requests so far. */
function answers() {
  const waiting: { pageNum: number; give: (rows: number[] | undefined) => void }[] = []
  const load = ({ pageNum }: { pageNum: number }) =>
    new Promise<number[] | undefined>((give) => waiting.push({ pageNum, give }))
  return { waiting, load }
}

/**
 * A timer fires after the pending promise callbacks, so the list has dealt with an answer by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

it('requests the next page only after the previous one has arrived, and ends after a short page', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ pageSize: 2, load })
  void list.loadNext()
  // The first request is still open, so this call must not send another; otherwise the page
  // numbers below would not be 1 and 2.
  void list.loadNext()
  waiting[0].give([1, 2])
  await settled()
  void list.loadNext()
  // One row is less than the page size of 2, which marks the end: the `loadNext` after it sends
  // nothing.
  waiting[1].give([3])
  await settled()
  void list.loadNext()
  expect(waiting.map(({ pageNum }) => pageNum)).toEqual([1, 2])
  expect(list.pages.flat()).toEqual([1, 2, 3])
  expect(list.finished.value).toBe(true)
})

it('requests the first page again after the reload of an empty list has failed', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ load })
  for (const [ask, rows] of [
    [list.loadNext, []],
    [list.reload, undefined],
    [list.loadNext, [1]],
  ] as const) {
    void ask()
    // The newest request is the one that `ask` has just sent. The copy turns the readonly rows
    // into a plain array, and undefined passes through as a failure.
    waiting[waiting.length - 1].give(rows && [...rows])
    await settled()
  }
  expect(waiting.map(({ pageNum }) => pageNum)).toEqual([1, 1, 1])
  expect(list.rows.value).toEqual([1])
})

it('requests a failed page again', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ pageSize: 1, load })
  void list.loadNext()
  waiting[0].give(undefined)
  await settled()
  expect(list.failed.value).toBe(true)
  void list.loadNext()
  waiting[1].give([1])
  await settled()
  expect(waiting.map(({ pageNum }) => pageNum)).toEqual([1, 1])
  expect([list.failed.value, list.pages.flat()]).toEqual([false, [1]])
})

it('ignores outdated answers, and keeps the rows during a reload', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ pageSize: 1, load })
  void list.loadNext()
  waiting[0].give([1])
  await settled()
  void list.loadNext()
  const refreshed = list.reload()
  // Request 1 is for the second page and was sent before the reload, so its rows are dropped.
  // Request 2 belongs to the reload, and its answer replaces the old rows.
  waiting[1].give([2])
  await settled()
  expect(list.pages.flat()).toEqual([1])
  waiting[2].give([9])
  await expect(refreshed).resolves.toBe(true)
  expect(list.pages.flat()).toEqual([9])
  // Unlike `reload`, this empties the list at once, before any answer.
  void list.restart()
  expect(list.pages).toEqual([])
})

it('keeps the rows of the old filter until the new ones are loaded or fail to load', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ pageSize: 1, load })
  const question = async (rows: number[] | undefined) => {
    void list.change()
    // Read before the answer is given, so it shows what the user sees in the meantime.
    const shown = [...list.pages.flat()]
    waiting[waiting.length - 1].give(rows)
    await settled()
    return [shown, list.pages.flat(), list.failed.value]
  }
  expect(await question([1])).toEqual([[], [1], false])
  expect(await question([2])).toEqual([[1], [2], false])
  // A failed change removes the old rows, as they belong to another filter, whereas a failed
  // reload keeps them.
  expect(await question(undefined)).toEqual([[2], [], true])
})

it('reloads all shown pages and replaces them together', async () => {
  let first = 1
  let isDown = false
  const lengths = new Set<number>()
  const list = usePagedList({
    pageSize: 2,
    load: async ({ pageNum }) => {
      // Records how many rows are shown at each request. If `renew` replaced page after page,
      // numbers other than 6 could turn up.
      lengths.add(list.rows.value.length)
      return isDown && pageNum === 2 ? undefined : [first + pageNum * 2, first + pageNum * 2 + 1]
    },
  })
  for (let page = 1; page <= 3; page++) await list.loadNext()
  const before = list.rows.value
  lengths.clear()
  // Each row is now one less: page 1 gives 2 and 3 instead of 3 and 4.
  first = 0
  isDown = true
  await list.renew()
  expect([list.rows.value, list.failed.value]).toEqual([before, false])
  isDown = false
  await list.renew()
  expect([list.rows.value, [...lengths]]).toEqual([before.map((row) => row - 1), [6]])
  await list.loadNext()
  expect(list.rows.value).toHaveLength(8)
})

it('keeps its rows when a reload fails, and can load again', async () => {
  const { waiting, load } = answers()
  const list = usePagedList({ pageSize: 2, load })
  const refreshed = async (rows: number[] | undefined) => {
    void list.reload()
    waiting[waiting.length - 1].give(rows)
    await settled()
  }
  await refreshed([1])
  await refreshed(undefined)
  expect([list.pages.flat(), list.failed.value]).toEqual([[1], false])

  await refreshed([])
  await refreshed(undefined)
  void list.loadNext()
  // Four reloads and this `loadNext` make five requests, so the failed reload hasn't blocked the
  // list.
  expect([list.failed.value, waiting.length]).toEqual([false, 5])
})

it('groups rows by month, and keeps the existing blocks when a page is added', async () => {
  const times = [
    ['2026-03-02 10:00:00', '2026-02-27 10:00:00'],
    ['2026-02-01 10:00:00', Date.UTC(2026, 0, 15, 12)],
  ]
  const list = usePagedList({ pageSize: 2, load: ({ pageNum }) => Promise.resolve(times[pageNum - 1]) })
  const groups = useMonthGroups(list.pages, (row) => row)
  await list.loadNext()
  // The watcher runs after the change, not during it, so the groups are complete only after a
  // tick.
  await nextTick()
  const [, february] = groups
  const [firstBlock] = february.blocks
  await list.loadNext()
  await nextTick()
  expect(groups.map(({ key, blocks }) => [key, blocks.length])).toEqual([
    ['2026-3', 1],
    ['2026-2', 2],
    ['2026-1', 1],
  ])
  // The second page adds its February row as a new block. The first must stay the same array, not
  // just an equal one, so that what is already shown doesn't change.
  expect(groups[1].blocks[0]).toBe(firstBlock)
})
