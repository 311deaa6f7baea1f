/*
 * Checks that `missingAsZero` fills only the named field, even if the whole answer is undefined,
 * and keeps a known amount such as "12.50" as the string it was.
 */
import { expect, it } from 'vitest'
import { missingAsZero } from './missingAsZero'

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
  expect(await missingAsZero(async () => answer, 'envelopes')()).toEqual(read)
})

// The caller must get the original error, not a balance of 0.
it('rejects if the request fails', async () => {
  const failure = new Error('No reply')
  await expect(missingAsZero(() => Promise.reject(failure), 'envelopes')()).rejects.toBe(failure)
})
