/*
 * Checks on fake time when `createCatchUp` starts its loads. `start` notes the moment and the flag
 * of every load; the tests then send notices, move the clock and compare those notes with exact
 * times.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createCatchUp } from './catchUp'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Creates a catch-up whose loads take a second. `loads` lists when each one starts, and its `hasMissed`. */
function start(isNews: boolean) {
  const loads: [number, boolean][] = []
  const begin = Date.now()
  const catchUp = createCatchUp(async (hasMissed) => {
    // `Date` is faked too, so the moments are exact: a load that ends at 1000 and a pause of 2000
    // put the next one at 3000.
    loads.push([Date.now() - begin, hasMissed])
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return isNews
  })
  return { loads, catchUp }
}

it.each([
  ['loads again if the first load finds nothing new, since reads lag behind writes', false, 1, [0, 3000]],
  ['loads once if that finds something new', true, 1, [0]],
  ['loads once more for all notices that arrive during a load', true, 5, [0, 3000]],
])('%s', async (_case, isNews, notices, moments) => {
  const { loads, catchUp } = start(isNews)
  // The first call starts a load and leaves `due` at 1. Four more set it back to 2, so one load
  // follows even after news.
  for (let count = 0; count < notices; count++) catchUp.requestLoad()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads.map(([moment]) => moment)).toEqual(moments)
})

it('tells the next load that notices may have been lost, and loads nothing after `end`', async () => {
  const { loads, catchUp } = start(false)
  catchUp.requestLoad()
  await vi.advanceTimersByTimeAsync(500)
  catchUp.requestFullLoad()
  // The clock now stands at 3500, within the second load, so `end` has to cancel what
  // `requestLoad` has just made due.
  await vi.advanceTimersByTimeAsync(3000)
  catchUp.requestLoad()
  catchUp.end()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads).toEqual([
    [0, false],
    [3000, true],
  ])
})

it('loads nothing while the page is hidden, and once when it is shown again', async () => {
  const { loads, catchUp } = start(true)
  // The property must be configurable, or the second call could not define it again.
  const setHidden = (value: boolean) => Object.defineProperty(document, 'hidden', { value, configurable: true })
  setHidden(true)
  for (let count = 0; count < 5; count++) catchUp.requestLoad()
  await vi.advanceTimersByTimeAsync(10_000)
  setHidden(false)
  catchUp.resume()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads).toEqual([[10_000, false]])
})
