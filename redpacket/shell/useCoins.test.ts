/*
 * Runs one `useOfferedCoin` through a sequence of changes, where every expectation starts from the
 * state that the previous one left.
 */
import { expect, it } from 'vitest'
import { nextTick, ref, shallowRef } from 'vue'
import type { Coin } from './coins'
import { useOfferedCoin } from './useCoins'

const coin = (value: number) => ({ value }) as Coin

it('clears the amount when another token replaces the chosen one', async () => {
  const [offered, code, amount] = [shallowRef<Coin[]>([]), ref(5), ref('5')]
  const chosen = useOfferedCoin(
    () => offered.value,
    code,
    () => (amount.value = ''),
  )
  const after = async (change: () => void) => {
    change()
    // The watcher corrects `code` and `amount` before this tick ends, so read them only
    // afterwards.
    await nextTick()
    return [chosen.value?.value, code.value, amount.value]
  }
  // While nothing was offered, the watcher returned early, so code 5 and its amount have survived.
  expect(await after(() => (offered.value = [coin(1), coin(5)]))).toEqual([5, 5, '5'])
  expect(await after(() => (code.value = 1))).toEqual([1, 1, '5'])
  expect(await after(() => (offered.value = [coin(2)]))).toEqual([2, 2, ''])
  // The user edits another prize, whose token is no longer offered.
  expect(await after(() => ([code.value, amount.value] = [5, '7']))).toEqual([2, 2, ''])
})
