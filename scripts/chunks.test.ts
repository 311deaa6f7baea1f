import { expect, test } from 'vitest'
import { planFiles } from './chunks.js'

/** Each module with its imports, and the file that it is to travel in. Pages stand in the order of the routes. */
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

test('code travels with those who use it, and large libraries with nobody else', () => {
  const ids = modules.map(([id]) => id)
  const pieces = Object.fromEntries(
    modules.map(([id, imports]) => [id, { moduleIds: [id], imports, isEntry: id.endsWith('main.ts') }]),
  )
  const pages = ids.filter((id) => id.endsWith('page.vue'))
  expect([...planFiles(pieces, pages, '/set')]).toEqual(modules.map(([id, , file]) => [id, file]))
})
