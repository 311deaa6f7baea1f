import { afterEach, expect, it, vi } from 'vitest'
import type { Bridge } from './createBridge'
import { createHost } from './createHost'

/** Answers by the handler's name alone, as Android hosts do: to whoever has asked last. */
function forgetfulBridge() {
  const asked: unknown[] = []
  let callback: ((answer: never) => void) | undefined
  const bridge: Bridge = {
    callhandler: (_name, data, waiting) => {
      asked.push(data)
      callback = waiting
    },
    registerhandler: () => {},
  }
  return { bridge, asked, answer: (answer: unknown) => callback?.(answer as never) }
}

const settle = () => new Promise((resolve) => setTimeout(resolve))

afterEach(() => vi.useRealTimers())

it('gives each question its own answer', async () => {
  const { bridge, asked, answer } = forgetfulBridge()
  const host = createHost(bridge)
  const first = host.askInTurn('getNodeByChain', 56)
  const second = host.askInTurn('getNodeByChain', 1)
  await settle()
  expect(asked).toEqual([56])
  answer({ url: 'of 56' })
  await settle()
  answer({ url: 'of 1' })
  expect(await first).toEqual({ url: 'of 56' })
  expect(await second).toEqual({ url: 'of 1' })
})

it('goes on after a question that is never answered', async () => {
  vi.useFakeTimers()
  const { bridge, asked } = forgetfulBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  void host.askInTurn('getNodeByChain', 1)
  await vi.advanceTimersByTimeAsync(2000)
  expect(asked).toEqual([56, 1])
})

it('lets a newer question take the place of those that wait, and the same one share the answer', async () => {
  const { bridge, asked, answer } = forgetfulBridge()
  const host = createHost(bridge)
  const answers = [56, 56, 1, 97].map((chain) => host.askInTurn('getNodeByChain', chain))
  answer('of 56')
  await settle()
  answer('of 97')
  expect(await Promise.all(answers)).toEqual(['of 56', 'of 56', undefined, 'of 97'])
  expect(asked).toEqual([56, 97])
})

it('doesn’t take the late answer to an overdue question for its own', async () => {
  vi.useFakeTimers()
  const { bridge, answer } = forgetfulBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  const second = host.askInTurn('getNodeByChain', 1)
  await vi.advanceTimersByTimeAsync(3000)
  answer('of 56')
  await vi.advanceTimersByTimeAsync(3000)
  answer('of 1')
  expect(await second).toBe('of 1')
})

it('stays in doubt when the question after an overdue one is put again', async () => {
  vi.useFakeTimers()
  const { bridge, answer } = forgetfulBridge()
  const host = createHost(bridge)
  void host.askInTurn('getNodeByChain', 56)
  void host.askInTurn('getNodeByChain', 1)
  await vi.advanceTimersByTimeAsync(4500)
  const again = host.askInTurn('getNodeByChain', 1)
  for (const chain of [56, 1]) {
    await vi.advanceTimersByTimeAsync(100)
    answer(`of ${chain}`)
  }
  expect(await again).toBe('of 1')
})
