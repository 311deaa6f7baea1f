/** Runs in the page. */
function watch() {
  const observe = (type, take) =>
    new PerformanceObserver((list) => list.getEntries().forEach(take)).observe({ type, buffered: true })
  window.figures = { time: NaN, shift: 0 }
  observe('largest-contentful-paint', ({ startTime }) => (window.figures.time = startTime))
  observe('layout-shift', ({ value }) => (window.figures.shift += value))
}

/** Runs in the page: done once something stands there and nothing more comes. A page may ask for ever, or stay empty. */
async function settle() {
  const state = () => JSON.stringify([window.figures, performance.getEntriesByType('resource').length])
  let before
  while ((before !== state() || Number.isNaN(window.figures.time)) && performance.now() < 10_000) {
    before = state()
    await new Promise((resolve) => setTimeout(resolve, 800))
    await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 500 }))
  }
}

/** Runs in the page. */
const read = () => ({
  ...window.figures,
  loads: performance.getEntriesByType('resource').map(({ name, startTime, responseEnd, encodedBodySize }) => ({
    path: new URL(name).pathname.replace(/^\/built\/.*\//, ''),
    from: Math.round(startTime),
    to: Math.round(responseEnd),
    kB: encodedBodySize / 1000,
  })),
})

/** The longest row of requests of which each left only after the reply to the one before. */
function inRow(requests) {
  let [count, free] = [0, 0]
  for (const { from, to } of requests.toSorted((a, b) => a.to - b.to)) {
    if (from >= free) [count, free] = [count + 1, to]
  }
  return count
}

/** One start on a slow phone in a mobile network, with nothing cached. `host` is the script that plays the app. */
export async function measure(browser, address, host) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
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
  await page.addInitScript(host)
  await page.addInitScript(watch)
  await page.goto(address)
  await page.evaluate(settle)
  const { time, shift, loads } = await page.evaluate(read)
  await context.close()

  // What had come by the time that the largest content stood there. The host's own requests are not the page's.
  const before = loads.filter(({ path, to }) => to <= time && !path.includes('/__phone/'))
  return {
    time,
    shift,
    loads,
    kB: before.filter(({ path }) => /\.(js|css)$/.test(path)).reduce((sum, { kB }) => sum + kB, 0),
    requests: before.length + 1,
    replies: inRow(before.filter(({ path }) => path.startsWith('/api/'))),
  }
}
