import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createCatchUp } from './catchUp'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Each load takes a second. */
function start(isNews: boolean) {
  const loads: [number, boolean][] = []
  const begin = Date.now()
  const catchUp = createCatchUp(async (hasMissed) => {
    loads.push([Date.now() - begin, hasMissed])
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return isNews
  })
  return { loads, catchUp }
}

it.each([
  ['brings nothing new: once more, as reads may lag behind', false, 1, [0, 3000]],
  ['brings news', true, 1, [0]],
  ['is overtaken by more notices: one load follows for all of them', true, 5, [0, 3000]],
])('after a notice, a load that %s', async (_case, isNews, notices, moments) => {
  const { loads, catchUp } = start(isNews)
  for (let count = 0; count < notices; count++) catchUp.told()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads.map(([moment]) => moment)).toEqual(moments)
})

it('tells a load that notices may be missing, and loads nothing after its end', async () => {
  const { loads, catchUp } = start(false)
  catchUp.told()
  await vi.advanceTimersByTimeAsync(500)
  catchUp.missed()
  await vi.advanceTimersByTimeAsync(3000)
  catchUp.told()
  catchUp.end()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads).toEqual([
    [0, false],
    [3000, true],
  ])
})

it('loads nothing out of sight, and makes up for it once', async () => {
  const { loads, catchUp } = start(true)
  const setHidden = (value: boolean) => Object.defineProperty(document, 'hidden', { value, configurable: true })
  setHidden(true)
  for (let count = 0; count < 5; count++) catchUp.told()
  await vi.advanceTimersByTimeAsync(10_000)
  setHidden(false)
  catchUp.resume()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(loads).toEqual([[10_000, false]])
})
