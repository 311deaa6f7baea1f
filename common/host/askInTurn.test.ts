/*
 * Checks how `askInTurn` copes with a bridge that can't tell which question an answer belongs to.
 * The fake bridge records the questions and keeps a single callback, and the tests answer
 * promptly, late or not at all. Questions therefore have to go out one by one, and a late answer
 * must not pass for that of the next question.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { Bridge } from './createBridge'
import { createHost } from './createHost'

/** A bridge like that of Android hosts: every answer goes to the latest call. */
function androidBridge() {
  const asked: unknown[] = []
  let callback: ((answer: never) => void) | undefined
  const bridge: Bridge = {
    callhandler: (_name, data, waiting) => {
      asked.push(data)
      // Overwrites the callback of the previous call, which is why two open questions would get
      // mixed up.
      callback = waiting
    },
    registerhandler: () => {},
  }
  return { bridge, asked, answer: (answer: unknown) => callback?.(answer as never) }
}

/**
 * A timer turn comes after all pending promise callbacks, so the host has sent its next question
 * by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

afterEach(() => vi.useRealTimers())

it('sends the second question after the first answer, so that both get their own', async () => {
  const { bridge, asked, answer } = androidBridge()
  const host = createHost(bridge)
  const first = host.askInTurn('getNodeByChain', 56)
  const second = host.askInTurn('getNodeByChain', 1)
  await settle()
  // The question about 1 is still held back, as the first has no answer.
  expect(asked).toEqual([56])
  answer({ url: 'of 56' })
  await settle()
  answer({ url: 'of 1' })
  expect(await first).toEqual({ url: 'of 56' })
  expect(await second).toEqual({ url: 'of 1' })
})

it('sends the next question if the first one is not answered in time', async () => {
  vi.useFakeTimers()
  const { bridge, asked } = androidBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  void host.askInTurn('getNodeByChain', 1)
  // Nothing is answered here, so the second question can go out only because the host stops
  // waiting for the first within these 2 seconds.
  await vi.advanceTimersByTimeAsync(2000)
  expect(asked).toEqual([56, 1])
})

it('drops waiting questions for a newer one, and shares the answer between equal ones', async () => {
  const { bridge, asked, answer } = androidBridge()
  const host = createHost(bridge)
  const answers = [56, 56, 1, 97].map((chain) => host.askInTurn('getNodeByChain', chain))
  // The first question goes out during the `askInTurn` call itself, so its answer can come without
  // a `settle`. The second 56 shares that answer, and 97 takes the place of the waiting 1, which
  // resolves to undefined and is never sent.
  answer('of 56')
  await settle()
  answer('of 97')
  expect(await Promise.all(answers)).toEqual(['of 56', 'of 56', undefined, 'of 97'])
  expect(asked).toEqual([56, 97])
})

it('ignores the late answer to an earlier question', async () => {
  vi.useFakeTimers()
  const { bridge, answer } = androidBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  const second = host.askInTurn('getNodeByChain', 1)
  await vi.advanceTimersByTimeAsync(3000)
  // Question 1 has been sent by now and its callback has replaced the first, so this answer
  // reaches the wrong one. Accepting it would give 56's node to the caller who asked for 1.
  answer('of 56')
  await vi.advanceTimersByTimeAsync(3000)
  answer('of 1')
  expect(await second).toBe('of 1')
})

it('ignores the late answer to an earlier question also if the next one is repeated', async () => {
  vi.useFakeTimers()
  const { bridge, answer } = androidBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  void host.askInTurn('getNodeByChain', 1)
  await vi.advanceTimersByTimeAsync(4500)
  // Asks for 1 again while neither earlier question has been answered. The two answers then arrive
  // late and in their old order, and the repeated question must skip the one for 56 too.
  const again = host.askInTurn('getNodeByChain', 1)
  for (const chain of [56, 1]) {
    await vi.advanceTimersByTimeAsync(100)
    answer(`of ${chain}`)
  }
  expect(await again).toBe('of 1')
})
