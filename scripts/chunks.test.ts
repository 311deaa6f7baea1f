/*
 * Checks how `planFiles` distributes modules over output files, using one small module graph. The
 * table supplies both sides: its first two columns become the chunk records that go in, and its
 * first and third columns are the pairs expected back.
 */
import { expect, test } from 'vitest'
import { planFiles } from './chunks.js'

/**
 * The columns: a module, its imports, and the file that the module should be assigned to. Pages are in the order of the
 * routes.
 */
const modules: [id: string, imports: string[], file?: string][] = [
  ['/set/shell/main.ts', []],
  ['/set/shell/app.ts', ['/set/shell/main.ts', '/node_modules/vue/index.js'], 'app'],
  ['/node_modules/vue/index.js', [], 'app'],
  ['/set/assets/home/page.vue', ['/common/List.vue', '/common/ask.ts'], 'assets-home'],
  ['/set/assets/bills/page.vue', ['/common/List.vue', '/set/assets/bills/Row.vue', '/common/Tabs.vue'], 'assets-bills'],
  ['/set/assets/send/page.vue', ['/common/Tabs.vue', '/common/Chart.vue']],
  ['/set/brix/stake/page.vue', ['/set/assets/bills/Row.vue', '/common/Chart.vue']],
  ['/set/brix/stake/orders/page.vue', ['/node_modules/vue/index.js'], 'brix-stake-orders'],
  ['/common/ask.ts', [], 'assets-home'],
  ['/common/List.vue', [], 'app'],
  ['/common/Tabs.vue', [], 'assets-parts'],
  ['/set/assets/bills/Row.vue', [], 'parts'],
  ['/common/Chart.vue', ['/node_modules/uplot/index.js']],
  ['/node_modules/uplot/index.js', []],
  ['/common/onDemand.ts', ['/node_modules/vue/index.js']],
]

test('assigns modules to files by the features that use them, and leaves out large libraries', () => {
  const ids = modules.map(([id]) => id)
  // Each module gets a chunk record of its own, and only `main.ts` counts as an entry.
  const chunks = Object.fromEntries(
    modules.map(([id, imports]) => [id, { moduleIds: [id], imports, isEntry: id.endsWith('main.ts') }]),
  )
  const pages = ids.filter((id) => id.endsWith('page.vue'))
  // The order counts, too: the result must hold one pair per module in table order, with undefined
  // where the table names no file, as for `/common/Chart.vue`.
  expect([...planFiles(chunks, pages, '/set')]).toEqual(modules.map(([id, , file]) => [id, file]))
})
