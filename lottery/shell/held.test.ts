/*
 * Checks that `held` turns a named field into 0 if it is undefined, null or empty, and leaves
 * other fields alone, such as `total: null`.
 */
import { expect, it } from 'vitest'
import { held } from './held'

it.each([
  [undefined, { envelopes: 0 }],
  [
    { envelopes: null, total: null },
    { envelopes: 0, total: null },
  ],
  [
    { envelopes: '', total: 5 },
    { envelopes: 0, total: 5 },
  ],
  [{ envelopes: '12.50' }, { envelopes: '12.50' }],
])('reads the answer %j as %j', async (answer, read) => {
  expect(await held(async () => answer, 'envelopes')()).toEqual(read)
})

// The same error must come through, since a 0 would pass for a real answer.
it('knows nothing without an answer', async () => {
  const failure = new Error('No reply')
  await expect(held(() => Promise.reject(failure), 'envelopes')()).rejects.toBe(failure)
})
