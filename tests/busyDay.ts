import { after, type Phone } from './phone'

/** The names of fields whose numbers change with the market. */
const MOVING = /(price|rate|fee|expected|estimated|discount|pay\w*amount)/i
/**
 * Fields whose names match `MOVING`, but which hold whole numbers, such as ids, limits and numbers of envelopes. They don't
 * change.
 */
const WHOLE = /yaro|envelope|type|id$|count|limit/i

/** The largest change of a number, as a fraction: 0.3 %. */
const MAX_CHANGE = 0.003

function moved(value: unknown, field = ''): unknown {
  if (Array.isArray(value)) return value.map((one) => moved(one, field))
  if (typeof value === 'object' && value !== null) {
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, moved(one, name)]))
  }
  if (field === 'updateAt' && typeof value === 'number') return value + Math.ceil(Math.random() * 1000)
  const isFigure = value !== '' && value !== null && typeof value !== 'boolean' && Number.isFinite(Number(value))
  if (!isFigure || !MOVING.test(field) || WHOLE.test(field)) return value
  const next = Number(value) * (1 + (Math.random() * 2 - 1) * MAX_CHANGE)
  return typeof value === 'number' ? next : next.toFixed(8)
}

/** Simulates a busy day: the phone and the server are slow, and rates, prices and fees change a little with each reply. */
export async function simulateBusyDay({ page, server }: Phone) {
  const cdp = await page.context().newCDPSession(page)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 3 })
  await page.route(`${server}/**`, async (route) => {
    if (route.request().method() === 'OPTIONS') return route.continue()
    // The page may have been closed by now, or the test may have ended. The request then fails, which doesn't matter.
    const fetched = route.fetch().catch(() => undefined)
    const [response] = await Promise.all([fetched, after(150 + Math.random() * 250, undefined)])
    if (!response) return
    const reply: unknown = await response.json().catch(() => undefined)
    await route.fulfill(reply ? { response, json: moved(reply) } : { response }).catch(() => {})
  })
}
