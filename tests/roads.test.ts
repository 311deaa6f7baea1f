import { expect, it } from 'vitest'
import { createMemoryHistory, createRouter, type RouteRecordRaw } from 'vue-router'

/** What the compiler can't see: texts in one file that must be known in another. */

const routesOf = import.meta.glob<RouteRecordRaw[]>('../*/shell/routes.ts', { eager: true, import: 'routes' })
const sources = import.meta.glob<string>('../*/**/*.{vue,ts}', { eager: true, query: '?raw', import: 'default' })
const payments = import.meta.glob<string>('./payments/*.ts', { eager: true, query: '?raw', import: 'default' })

const sourcesIn = (folder: string) =>
  Object.entries(sources).filter(([file]) => file.startsWith(folder) && !/\.(test|browser)\.ts$/.test(file))

const matchesIn = (text: string, pattern: RegExp) => Array.from(text.matchAll(pattern), (match) => match[1])

/** As a step forward, a deep link or a target names it; what is worked out stands for one part of the path. */
const ROUTE = /(?:\b(?:navTo|to|push|replace|leadingTo)\(|\bpath: )\s*['"`](\/[^'"`?]*)/g

it.each(Object.keys(routesOf))('%s has a page for every route that is written out', (file) => {
  const router = createRouter({ history: createMemoryHistory(), routes: routesOf[file] })
  const set = file.replace('shell/routes.ts', '')
  const lost = sourcesIn(set)
    .filter(([source]) => source !== file)
    .flatMap(([source, text]) => matchesIn(text, ROUTE).map((path) => [source, path.replace(/\$\{[^}]*\}?/g, '1')]))
    .filter(([, path]) => !router.resolve(path).matched.length)
  expect(lost).toEqual([])
})

/** The host's wallet makes these, not the server; the browser tests of their pages play it. */
const BY_WALLET = ['exchange between chains']

it('tests every payment', () => {
  const rows = Object.values(payments).join().toLowerCase()
  const named = Object.keys(routesOf).flatMap((file) =>
    sourcesIn(file.replace('shell/routes.ts', '')).flatMap(([, text]) =>
      text
        .split('usePayment(')
        .slice(1)
        .flatMap((steps) => matchesIn(steps, /\bname: ['"`]([^$'`"]*)/g).slice(0, 1)),
    ),
  )
  expect(named.length).toBeGreaterThan(30)
  expect(named.filter((name) => !rows.includes(name.toLowerCase()))).toEqual(BY_WALLET)
})
