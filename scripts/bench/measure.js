/** Runs in the page. Records when the largest content is painted, and how much the layout shifts. */
function watch() {
  const observe = (type, take) =>
    new PerformanceObserver((list) => list.getEntries().forEach(take)).observe({ type, buffered: true })
  window.figures = { time: NaN, shift: 0 }
  observe('largest-contentful-paint', ({ startTime }) => (window.figures.time = startTime))
  observe('layout-shift', ({ value }) => (window.figures.shift += value))
}

/**
 * Runs in the page. Waits until the page has painted something and loads nothing more. Waits 10 seconds at most, because
 * some pages poll.
 */
async function settle() {
  const state = () => JSON.stringify([window.figures, performance.getEntriesByType('resource').length])
  let before
  while ((before !== state() || Number.isNaN(window.figures.time)) && performance.now() < 10_000) {
    before = state()
    await new Promise((resolve) => setTimeout(resolve, 800))
    await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 500 }))
  }
}

/** Runs in the page. Returns the measured values and the loaded files. */
const read = () => ({
  ...window.figures,
  loads: performance.getEntriesByType('resource').map(({ name, startTime, responseEnd, encodedBodySize }) => ({
    path: new URL(name).pathname.replace(/^\/built\/.*\//, ''),
    from: Math.round(startTime),
    to: Math.round(responseEnd),
    kB: encodedBodySize / 1000,
  })),
})

/**
 * Returns how many requests had to wait for each other: the length of the longest chain in which each request was sent
 * after the reply to the one before.
 */
function longestChain(requests) {
  let [count, free] = [0, 0]
  for (const { from, to } of requests.toSorted((a, b) => a.to - b.to)) {
    if (from >= free) [count, free] = [count + 1, to]
  }
  return count
}

/**
 * Measures how one page starts on a slow phone with a mobile network and an empty cache. `host` is the script that plays
 * the host app.
 */
export async function measure(browser, address, host) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  const bytesPerSecond = (9 * 1024 * 1024) / 8
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 170,
    downloadThroughput: bytesPerSecond,
    uploadThroughput: bytesPerSecond,
  })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.addInitScript(host)
  await page.addInitScript(watch)
  await page.goto(address)
  await page.evaluate(settle)
  const { time, shift, loads } = await page.evaluate(read)
  await context.close()

  // Count only files that were loaded before the largest content was painted. Requests of the simulated host don't count.
  const before = loads.filter(({ path, to }) => to <= time && !path.includes('/__phone/'))
  return {
    time,
    shift,
    loads,
    kB: before.filter(({ path }) => /\.(js|css)$/.test(path)).reduce((sum, { kB }) => sum + kB, 0),
    requests: before.length + 1,
    replies: longestChain(before.filter(({ path }) => path.startsWith('/api/'))),
  }
}
