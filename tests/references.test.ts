import { expect, it } from 'vitest'
import { createMemoryHistory, createRouter, type RouteRecordRaw } from 'vue-router'

/** Checks references that the compiler can't check: names that one file writes as text and another one defines. */

const routesOf = import.meta.glob<RouteRecordRaw[]>('../*/shell/routes.ts', { eager: true, import: 'routes' })
const sources = import.meta.glob<string>('../*/**/*.{vue,ts}', { eager: true, query: '?raw', import: 'default' })
const payments = import.meta.glob<string>('./payments/*.ts', { eager: true, query: '?raw', import: 'default' })

const sourcesIn = (folder: string) =>
  Object.entries(sources).filter(([file]) => file.startsWith(folder) && !/\.(test|browser)\.ts$/.test(file))

const matchesIn = (text: string, pattern: RegExp) => Array.from(text.matchAll(pattern), (match) => match[1])
const stringsIn = (text: string) => Array.from(text.matchAll(/(['"`])(.*?)\1/g), (match) => match[2])

/** Finds routes in the code, such as `navTo('/record')`. In a template string, each `${…}` counts as one part of the path. */
const ROUTE = /(?:\b(?:navTo|to|push|replace|leadingTo)\(|\bpath: )\s*['"`](\/[^'"`?]*)/g

it.each(Object.keys(routesOf))('%s has a page for every route that the code names', (file) => {
  const router = createRouter({ history: createMemoryHistory(), routes: routesOf[file] })
  const set = file.replace('shell/routes.ts', '')
  const lost = sourcesIn(set)
    .filter(([source]) => source !== file)
    .flatMap(([source, text]) => matchesIn(text, ROUTE).map((path) => [source, path.replace(/\$\{[^}]*\}?/g, '1')]))
    .filter(([, path]) => !router.resolve(path).matched.length)
  expect(lost).toEqual([])
})

/**
 * The names of payments that are made by the host's wallet and not by the server. The tests of their pages cover them.
 */
const BY_WALLET = ['exchange between chains']

it('tests/payments/ has a case for every payment', () => {
  const cases = stringsIn(Object.values(payments).join('\n').toLowerCase())
  const named = Object.keys(routesOf).flatMap((file) =>
    sourcesIn(file.replace('shell/routes.ts', '')).flatMap(([, text]) =>
      text
        .split('usePayment(')
        .slice(1)
        .flatMap((steps) => matchesIn(steps, /\bname: (['"`].*)/g).slice(0, 1))
        .flatMap(stringsIn),
    ),
  )
  expect(named.length).toBeGreaterThan(30)
  expect(named.filter((name) => !cases.includes(name.toLowerCase()))).toEqual(BY_WALLET)
})
