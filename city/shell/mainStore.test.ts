import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import { useMainStore } from './mainStore'
import { cityEquity, coin_price, type CityEquity } from './requests'

vi.mock(import('./requests'), async (original) => ({ ...(await original()), cityEquity: vi.fn(), coin_price: vi.fn() }))

const equity = (cityMediaCount: number) => shallowRef({ code: 0, result: { cityMediaCount } as CityEquity })

beforeEach(() => {
  vi.mocked(cityEquity).mockReset()
  localStorage.clear()
  setActivePinia(createPinia())
})

it('asks for the rights of a City only when the page concerns one', async () => {
  const main = useMainStore()
  await main.getCityEquity()
  localStorage.setItem('cityId', 'undefined')
  await main.getCityEquity()
  expect(cityEquity).not.toHaveBeenCalled()
  expect(main.cityEquityData.cityMediaCount).toBeUndefined()
})

it('shows the rights of the City that the page concerns now, whichever answer comes last', async () => {
  const main = useMainStore()
  let answerFirst: (reply: ReturnType<typeof equity>) => void = () => {}
  vi.mocked(cityEquity)
    .mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
    .mockResolvedValueOnce(equity(2))
  localStorage.setItem('cityId', '1')
  const first = main.getCityEquity()
  localStorage.setItem('cityId', '2')
  await main.getCityEquity()
  answerFirst(equity(1))
  await first
  expect(main.cityEquityData.cityMediaCount).toBe(2)
})

it('never rounds the price of Brix up', async () => {
  const main = useMainStore()
  vi.mocked(coin_price).mockResolvedValue(shallowRef({ code: 0, result: '1.999' }))
  await main.get_coin_price()
  expect(main.brix_usdt).toBe('1.99')
})
