import { rmSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { chromium } from '@playwright/test'
import { build, createServer } from 'vite'
import { measure } from './bench/measure.js'
import { buildPageSet } from './build.js'
import { findChromium } from './chromium.js'
import { freePort } from './freePort.js'
import { pageConfig, pageSets, root } from './pageSets.js'

/** The targets: the size of the code in kB, the loading time as a multiple of the baseline page's, and the layout shift. */
const TARGETS = {
  home: { kB: 130, times: 1.2, shift: 0.02 },
  screen: { kB: 150, times: 1.4, shift: 0.02 },
}

/** The number of replies that a screen needs before it can request its main content. Each adds 0.2 to the target time. */
const earlierReplies = {
  // The main content is a picture of a receipt. Its address comes with the order.
  Tillbox: { 'Remittance order': 1, Appeal: 1 },
  // The page first needs the list of open rankings and, for the day and the week, also the server's date.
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

/** Builds the script that plays the host app. Returns a function that takes page arguments and returns the script with them. */
async function buildHost() {
  const lib = { entry: 'host.ts', name: 'host', formats: ['iife'] }
  const [{ output }] = await buildExtra('', { resolve: pageConfig.resolve }, { lib, write: false })
  return (args) => `(() => { ${output[0].code}; host.install(${JSON.stringify(args)}) })()`
}

/** Returns the homes of all page sets or, for one set, its home and all screens whose title contains `part`. */
function chooseScreens({ pageSets: lists, openingOf }, set, part = '') {
  const home = (name, title) => ({ title, ...openingOf(name, {}), target: TARGETS.home })
  if (!set) return pageSets.map((name) => home(name, name))
  const screens = Object.entries(lists[set].screens)
    // For the order book (`zurnswap`), leave out screens that are opened by address, because its home opens on top of
    // them.
    .filter(([, { route }]) => !route || set !== 'zurnswap')
    .map(([title, args]) => ({
      title,
      ...openingOf(set, args),
      target: { ...TARGETS.screen, times: TARGETS.screen.times + 0.2 * (earlierReplies[set]?.[title] ?? 0) },
    }))
  const all = [home(set, 'Home'), ...screens]
  const named = all.filter(({ title }) => title === part)
  return named.length > 0 ? named : all.filter(({ title }) => title.toLowerCase().includes(part.toLowerCase()))
}

function rowOf({ starts, target = {} }) {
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
    'times the baseline': figures.times,
    shift: figures.shift,
    // If a screen paints nothing, its time is NaN. The comparison is written so that NaN counts as a miss.
    misses: Object.keys(target)
      .filter((name) => !(figures[name] <= round(target[name], 2)))
      .map((name) => `${name} > ${round(target[name], 2)}`)
      .join(', '),
  }
}

/** Measures how fast screens load. Usage: `npm run bench -- [page set] [screen] [--rounds 5]` */
export default async function run(args) {
  const { values, positionals } = parseArgs({ args, options: { rounds: { type: 'string' } }, allowPositionals: true })
  const [set, part] = positionals
  const rounds = Number(values.rounds ?? 5)
  if (set && !pageSets.includes(set)) throw new Error(`The page sets are: ${pageSets.join(', ')}`)
  if (!(rounds >= 1)) throw new Error('--rounds takes a number, 1 or more')

  await Promise.all((set ? [set] : pageSets).map((name) => buildPageSet(name, '--quick')))
  // The baseline page is built without the project's plugins.
  await buildExtra('baseline', {})
  const host = await buildHost()

  // Create the development server after all builds: builds that start later in this process would be development builds.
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

  const baseline = { title: 'baseline', address: '/bench/baseline/index.html', args: {}, starts: [] }
  // Warm up, since the simulated server is slow to answer its first request.
  await start(baseline)
  for (let done = 0; done < rounds; done++) {
    for (const [index, screen] of screens.entries()) {
      // Measure the baseline again after every third screen, because the load on the machine changes.
      if (index % 3 === 0) baseline.starts.push({ ...(await start(baseline)), times: 1 })
      const figures = await start(screen)
      screen.starts = [...(screen.starts ?? []), { ...figures, times: figures.time / baseline.starts.at(-1).time }]
    }
  }
  if (screens.length === 1) console.table(screens[0].starts.at(-1).loads)
  console.table(Object.fromEntries([baseline, ...screens].map((screen) => [screen.title, rowOf(screen)])))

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
