/*
 * Tests how the main store turns replies into state, with three of its requests mocked. The
 * session and the Pinia store are renewed before each test, since both would otherwise carry state
 * over.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { UserTsfInfo } from '#common/server/records'
import { session } from '#common/session'
import { useMainStore } from './mainStore'
import { brixBalance, cityEquity, coin_price, type CityEquity } from './requests'

vi.mock(import('./requests'), async (original) => ({
  ...(await original()),
  brixBalance: vi.fn(),
  cityEquity: vi.fn(),
  coin_price: vi.fn(),
}))

/**
 * Builds a successful reply in the shape that the requests resolve to. The cast allows a single
 * quota to stand for the whole record.
 */
const equity = (cityMediaCount: number) => shallowRef({ code: 0, result: { cityMediaCount } as CityEquity })

beforeEach(() => {
  // Clears the recorded calls too, on which the call counts below depend.
  vi.mocked(cityEquity).mockReset()
  // Arguments left by an earlier test would let the request start without waiting for the host.
  session.args = undefined
  setActivePinia(createPinia())
})

it('loads the rights of a City once the host has named it', async () => {
  const main = useMainStore()
  localStorage.setItem('cityId', 'of an earlier visit')
  vi.mocked(cityEquity).mockResolvedValue(equity(2))
  const loaded = main.getCityEquity()
  // Set after the call, so the request is still waiting and has to notice the change. The stored
  // id must not be used in its place.
  session.args = { cityId: 7 }
  await loaded
  expect(cityEquity).toHaveBeenCalledExactlyOnceWith({ cityId: '7' })
  expect(main.cityEquityData.cityMediaCount).toBe(2)
})

it('loads no rights if the page was opened for no City', async () => {
  session.args = {}
  await useMainStore().getCityEquity()
  expect(cityEquity).not.toHaveBeenCalled()
})

// Ordinary rounding to two decimals would turn 1.999 into 2.00.
it('never rounds the price of Brix up', async () => {
  const main = useMainStore()
  vi.mocked(coin_price).mockResolvedValue(shallowRef({ code: 0, result: '1.999' }))
  await main.get_coin_price()
  expect(main.brix_usdt).toBe('1.99')
})

it.each([{}, null])('takes the answer %j as a balance of 0, which is unknown before', async (result) => {
  const main = useMainStore()
  expect(main.Balance.usdtBalance).toBeUndefined()
  vi.mocked(brixBalance).mockResolvedValue(shallowRef({ code: 0, result: result as UserTsfInfo }))
  await main.getBalance()
  expect(main.Balance).toEqual({ brixBalance: '0', usdtBalance: '0' })
})
