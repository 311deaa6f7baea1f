import { rmSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { chromium } from '@playwright/test'
import { build, createServer } from 'vite'
import { measure } from './bench/measure.js'
import { buildPageSet } from './build.js'
import { findChromium } from './chromium.js'
import { freePort } from './freePort.js'
import { pageConfig, pageSets, root } from './pageSets.js'

const AIMS = {
  home: { kB: 130, times: 1.2, shift: 0.02 },
  screen: { kB: 150, times: 1.4, shift: 0.02 },
}

/** Screens that can't ask for their content before another reply is there, and for how many they wait. Each adds 0.2. */
const furtherReplies = {
  // The order names its receipts, which are the largest that these two show.
  Tillbox: { 'Remittance order': 1, Appeal: 1 },
  // A link asks which boards are open; day and week then need the server's date before their rows.
  lottery: { 'Day ranking': 2, 'Week ranking': 2, 'Month ranking': 1 },
}

const median = (values) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]
const round = (value, places) => Number(value.toFixed(places))

const extras = `${root}dist/bench`
const buildExtra = (name, config, options) =>
  build({
    ...config,
    configFile: false,
    root: `${root}scripts/bench/${name}`,
    base: './',
    envDir: root,
    logLevel: 'error',
    build: { outDir: `${extras}/${name}`, emptyOutDir: true, ...options },
  })

/** Makes the script that plays the app, for any page arguments. */
async function buildHost() {
  const lib = { entry: 'host.ts', name: 'host', formats: ['iife'] }
  const [{ output }] = await buildExtra('', { resolve: pageConfig.resolve }, { lib, write: false })
  return (args) => `(() => { ${output[0].code}; host.install(${JSON.stringify(args)}) })()`
}

/** The homes of all sets; or one set's home and the screens of its list whose name holds `part`. */
function chooseScreens({ pageSets: lists, openingOf }, set, part = '') {
  const home = (name, title) => ({ title, ...openingOf(name, {}), aim: AIMS.home })
  if (!set) return pageSets.map((name) => home(name, name))
  const screens = Object.entries(lists[set].screens)
    // The order book opens its home at every address.
    .filter(([, { route }]) => !route || set !== 'zurnswap')
    .map(([title, args]) => ({
      title,
      ...openingOf(set, args),
      aim: { ...AIMS.screen, times: AIMS.screen.times + 0.2 * (furtherReplies[set]?.[title] ?? 0) },
    }))
  const all = [home(set, 'Home'), ...screens]
  const named = all.filter(({ title }) => title === part)
  return named.length > 0 ? named : all.filter(({ title }) => title.toLowerCase().includes(part.toLowerCase()))
}

function rowOf({ starts, aim = {} }) {
  const of = (figure) => median(starts.map((start) => start[figure]))
  const figures = {
    kB: round(of('kB'), 1),
    times: round(of('times'), 2),
    shift: round(of('shift'), 3),
  }
  return {
    kB: figures.kB,
    requests: of('requests'),
    'replies in a row': of('replies'),
    'largest paint, ms': Math.round(of('time')),
    'times the floor': figures.times,
    shift: figures.shift,
    // A screen that paints nothing has no time, and misses.
    misses: Object.keys(aim)
      .filter((name) => !(figures[name] <= round(aim[name], 2)))
      .map((name) => `${name} > ${round(aim[name], 2)}`)
      .join(', '),
  }
}

/** `npm run bench -- [page set] [screen] [--rounds 5]` */
export default async function run(args) {
  const { values, positionals } = parseArgs({ args, options: { rounds: { type: 'string' } }, allowPositionals: true })
  const [set, part] = positionals
  const rounds = Number(values.rounds ?? 5)
  if (set && !pageSets.includes(set)) throw new Error(`The page sets are: ${pageSets.join(', ')}`)
  if (!(rounds >= 1)) throw new Error('--rounds takes a number, 1 or more')

  await Promise.all((set ? [set] : pageSets).map((name) => buildPageSet(name, '--quick')))
  // The floor takes the libraries as they come.
  await buildExtra('floor', {})
  const host = await buildHost()

  // Only now: after a development server, builds in this process would be development builds.
  process.env.PORT = String(await freePort())
  const server = await createServer({
    configFile: `${root}vite.config.ts`,
    root,
    cacheDir: '.cache/bench',
    logLevel: 'error',
  })
  const screens = chooseScreens(await server.ssrLoadModule('/simulator/phone/pageSets.ts'), set, part)
  if (screens.length === 0) throw new Error(`${set} has no screen "${part}": see simulator/phone/pageSets.ts`)
  await server.listen()
  const base = `http://localhost:${process.env.PORT}/built`
  const browser = await chromium.launch({ executablePath: await findChromium() })
  const start = ({ address, args }) => measure(browser, base + address, host(args))

  const floor = { title: 'floor', address: '/bench/floor/index.html', args: {}, starts: [] }
  // The simulated server takes its time over the very first request.
  await start(floor)
  for (let done = 0; done < rounds; done++) {
    for (const [index, screen] of screens.entries()) {
      // What else the machine does changes by the minute, so that the floor is measured again and again.
      if (index % 3 === 0) floor.starts.push({ ...(await start(floor)), times: 1 })
      const figures = await start(screen)
      screen.starts = [...(screen.starts ?? []), { ...figures, times: figures.time / floor.starts.at(-1).time }]
    }
  }
  if (screens.length === 1) console.table(screens[0].starts.at(-1).loads)
  console.table(Object.fromEntries([floor, ...screens].map((screen) => [screen.title, rowOf(screen)])))

  if (!set) {
    await buildExtra('longList', pageConfig)
    const page = await browser.newPage()
    await page.goto(`${base}/bench/longList/index.html`)
    const { early, late } = await page.evaluate(() => window.measurePages())
    console.log(`The next page of a list: page 8 takes ${early.toFixed(1)} ms, page 202 ${late.toFixed(1)} ms`)
  }

  await browser.close()
  await server.close()
  rmSync(extras, { recursive: true })
  process.exit(0)
}
