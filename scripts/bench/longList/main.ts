import { computed, createApp, h, nextTick } from 'vue'
import PagedList from '#common/controls/PagedList/PagedList.vue'
import { controlTexts } from '#common/i18n/controlTexts'
import { usePagedList } from '#common/list/usePagedList'
import { shellKey, type Shell } from '#common/shell'
import '#common/theme/base.css'
import '#common/theme/tokens.css'

/** Draws a list page by page, to measure whether later pages take longer than early ones. */

const DAY_MS = 86_400_000

const list = usePagedList({
  load: ({ pageNum, pageSize }) =>
    Promise.resolve(Array.from({ length: pageSize }, (_, row) => Date.now() - (pageNum * pageSize + row) * DAY_MS)),
})

createApp({
  render: () =>
    h(
      PagedList<number>,
      { list, lazy: true, monthOf: (time: number) => time },
      {
        default: ({ row }: { row: number }) =>
          h('p', { style: 'margin: 0; padding: 20px 16px' }, new Date(row).toISOString()),
        month: ({ year, month }: { year: number; month: number }) => `${year}-${month}`,
      },
    ),
})
  .provide(shellKey, { texts: computed(() => controlTexts('en')) } as Shell)
  .mount('#app')

/** Returns how long the next page takes, in milliseconds. */
async function nextPage() {
  const start = performance.now()
  await list.loadNext()
  await nextTick()
  // Reading a size forces the browser to compute the layout.
  void document.body.offsetHeight
  return performance.now() - start
}

async function measure(pages: number) {
  const times: number[] = []
  while (list.pages.length < pages) times.push(await nextPage())
  return times.slice(-5).sort((a, b) => a - b)[2]
}

declare global {
  interface Window {
    measurePages: () => Promise<{ early: number; late: number }>
  }
}
window.measurePages = async () => ({ early: await measure(8), late: await measure(202) })
