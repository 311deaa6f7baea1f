import { rmSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { build, createServer } from 'vite'
import buildPages from './build.js'
import { findChromium } from './chromium.js'
import { freePort } from './freePort.js'
import { pageConfig, pageSets, root } from './pageSets.js'

const ROUNDS = 5
const PATIENCE = 1500

/** Beside its home, each page set is started on one page that the host asks for. */
const deepLinks = {
  Tillbox: { usdtBill: 1 },
  redpacket: { viewAllLuckyBox: 1 },
  lottery: { goLucky3Page: 1 },
  zurnswap: { goSwapDetail: 1 },
  city: { goCityOrder: 1 },
  invitation: { goOverview: 1 },
}

/** City has no page of its own to begin with: the host always names one. */
const homes = { city: '#/city' }

const median = (values) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]

/** Runs in the page: a host that answers at once. */
function installHost({ args, api }) {
  const token = 'session-10086421-bench'
  const answers = {
    getToken: ['getToken', token],
    getApiAddress: ['getApiAddress', api],
    getUserInfo: ['userInfoCallBack', { token, uid: '10086421', i18n: 'en' }],
    getPageArgs: ['PageArgsCallBack', args],
    hideH5PageNavi: ['', null],
  }
  const methods = Object.entries(answers).map(([name, [reply, answer]]) => [
    name,
    () => reply && setTimeout(() => window[reply](JSON.stringify(answer))),
  ])
  window.WebViewJavascriptBridge = Object.fromEntries(methods)
  new PerformanceObserver((list) => {
    window.largestContent = list.getEntries().at(-1).startTime
  }).observe({ type: 'largest-contentful-paint', buffered: true })
}

/** Runs in the page: what had come by the time that the largest content stood there. */
function readFigures() {
  const time = window.largestContent
  const loaded = performance.getEntriesByType('resource').filter(({ responseEnd }) => responseEnd <= time)
  const code = loaded.filter(({ name }) => /\.(js|css)$/.test(name))
  return {
    time,
    kilobytes: code.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
    requests: loaded.length + 1,
  }
}

/** One start on a slow phone in a mobile network, with nothing cached. */
async function start(browser, address, args, api) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, userAgent: 'Android' })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  const speed = (9 * 1024 * 1024) / 8
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 170,
    downloadThroughput: speed,
    uploadThroughput: speed,
  })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.addInitScript(installHost, { args, api })
  await page.goto(address)
  await page.waitForLoadState('networkidle')
  await page.waitForTimeout(PATIENCE)
  const figures = await page.evaluate(readFigures)
  await context.close()
  return figures
}

const buildExtra = (name, outDir, config) =>
  build({
    ...config,
    configFile: false,
    root: `${root}scripts/bench/${name}`,
    base: './',
    envDir: root,
    logLevel: 'error',
    build: { outDir: `${outDir}/${name}`, emptyOutDir: true },
  })

export default async function run() {
  await buildPages()
  const extras = `${root}dist/bench`
  // The floor takes the libraries as they come.
  await buildExtra('floor', extras, {})
  await buildExtra('longList', extras, pageConfig)

  process.env.PORT = String(await freePort())
  const server = await createServer({ configFile: `${root}vite.config.ts`, root, logLevel: 'error' })
  await server.listen()
  const base = `http://localhost:${process.env.PORT}`
  const browser = await chromium.launch({ executablePath: await findChromium() })

  const screens = [
    { title: 'floor', path: 'bench/floor', args: {} },
    ...pageSets.flatMap((name) => [
      { title: name, path: name, hash: homes[name], args: {} },
      { title: `${name} ${Object.keys(deepLinks[name])[0]}`, path: name, args: deepLinks[name] },
    ]),
  ]
  const rounds = screens.map(() => [])
  for (let round = 0; round < ROUNDS; round++) {
    for (const [index, { path, hash = '', args }] of screens.entries()) {
      rounds[index].push(await start(browser, `${base}/built/${path}/index.html${hash}`, args, `${base}/api`))
    }
  }
  const of = (index, figure) => median(rounds[index].map((figures) => figures[figure]))
  console.table(
    Object.fromEntries(
      screens.map(({ title }, index) => [
        title,
        {
          'script and style, kB': Number(of(index, 'kilobytes').toFixed(1)),
          requests: of(index, 'requests'),
          'largest content, ms': Math.round(of(index, 'time')),
          'times the floor': Number((of(index, 'time') / of(0, 'time')).toFixed(2)),
        },
      ]),
    ),
  )

  const page = await browser.newPage()
  await page.goto(`${base}/built/bench/longList/index.html`)
  const { early, late } = await page.evaluate(() => window.measurePages())
  console.log(`The next page of a list: page 8 takes ${early.toFixed(1)} ms, page 202 ${late.toFixed(1)} ms`)

  await browser.close()
  await server.close()
  rmSync(extras, { recursive: true })
  process.exit(0)
}
