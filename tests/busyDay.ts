import { after, type Phone } from './phone'

/** What a live market moves, by the names of the fields. Envelopes are whole ones. */
const MOVING = /(price|rate|fee|expected|estimated|discount|pay\w*amount)/i
const WHOLE = /yaro|envelope|type|id$|count|limit/i

/** Up to 0.3 % more or less. */
const MOVE = 0.003

function moved(value: unknown, field = ''): unknown {
  if (Array.isArray(value)) return value.map((one) => moved(one, field))
  if (typeof value === 'object' && value !== null) {
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, moved(one, name)]))
  }
  if (field === 'updateAt' && typeof value === 'number') return value + Math.ceil(Math.random() * 1000)
  const isFigure = value !== '' && value !== null && typeof value !== 'boolean' && Number.isFinite(Number(value))
  if (!isFigure || !MOVING.test(field) || WHOLE.test(field)) return value
  const next = Number(value) * (1 + (Math.random() * 2 - 1) * MOVE)
  return typeof value === 'number' ? next : next.toFixed(8)
}

/** Rates, prices and fees that differ a little with each reply, on a slow phone that waits for each. */
export async function makeBusy({ page, server }: Phone) {
  const cdp = await page.context().newCDPSession(page)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 3 })
  await page.route(`${server}/**`, async (route) => {
    if (route.request().method() === 'OPTIONS') return route.continue()
    // The page, or the test, may have ended by now.
    const fetched = route.fetch().catch(() => undefined)
    const [response] = await Promise.all([fetched, after(150 + Math.random() * 250, undefined)])
    if (!response) return
    const reply: unknown = await response.json().catch(() => undefined)
    await route.fulfill(reply ? { response, json: moved(reply) } : { response }).catch(() => {})
  })
}
