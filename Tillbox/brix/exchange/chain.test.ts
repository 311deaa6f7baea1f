/*
 * Checks, with `fetch` stubbed, that `readSwapFee` turns a hex result into a decimal string and
 * unusable replies into undefined.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { readSwapFee } from './chain'

afterEach(() => vi.unstubAllGlobals())

// The first case, 2^256 - 1, would lose digits as a plain number.
test.each([
  [{ result: `0x${'f'.repeat(64)}` }, String(2n ** 256n - 1n)],
  [{ result: `0x${'0'.repeat(64)}` }, '0'],
  [{ result: '0x' }, undefined],
  [{ error: { message: 'execution reverted' } }, undefined],
  [null, undefined],
])('reads the node’s reply %j as a fee of %s', async (reply, fee) => {
  vi.stubGlobal('fetch', async () => ({ json: async () => reply }))
  expect(await readSwapFee('https://node.example', '0xa', '0xb')).toBe(fee)
})
