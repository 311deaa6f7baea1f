import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import type { CoinConfig } from '#common/server/records'
import { useMainStore } from './mainStore'
import { getCoinList } from './requests'

vi.mock(import('./requests'), async (original) => ({ ...(await original()), getCoinList: vi.fn() }))

const coin = (fields: Partial<CoinConfig>) => ({ coinType: 1, symbolName: 'BRIX', ...fields }) as CoinConfig
const answer = async (...rows: CoinConfig[]) => shallowRef({ code: 0, result: rows })

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(getCoinList).mockReset()
  setActivePinia(createPinia())
})

it('offers each kind of envelope its own tokens, and keeps the first token of a type', async () => {
  const main = useMainStore()
  vi.mocked(getCoinList).mockReturnValue(answer(coin({ redPack: 1 }), coin({ symbolName: 'BRIX2', redPacketGame: 1 })))
  await main.getCoinListApi()
  expect(main.redPackCoinList.map(({ title }) => title)).toEqual(['BRIX'])
  expect(main.redPacketGameCoinList.map(({ title }) => title)).toEqual(['BRIX2'])

  vi.mocked(getCoinList).mockReturnValue(answer(coin({ symbolName: 'NEW' })))
  await main.getCoinListApi()
  expect(main.coinList.map(({ title }) => title)).toEqual(['NEW'])
  expect(main.allCoinList[1]?.title).toBe('BRIX')
})

it('waits for the running load of the tokens, then tries again while there are none', async () => {
  const main = useMainStore()
  vi.mocked(getCoinList)
    .mockRejectedValueOnce(new Error())
    .mockReturnValue(answer(coin({})))
  void main.getCoinListApi()
  const coins = main.validateCoinList()
  expect(getCoinList).toHaveBeenCalledTimes(1)
  await vi.runAllTimersAsync()
  expect(await coins).toHaveLength(1)
  expect(getCoinList).toHaveBeenCalledTimes(2)
})

it('stops loading and never resolves once the user has left the page', async () => {
  vi.mocked(getCoinList).mockRejectedValue(new Error())
  const answered = vi.fn()
  const page = effectScope()
  page.run(() => void useMainStore().validateCoinList().then(answered))
  page.stop()
  await vi.runAllTimersAsync()
  expect(getCoinList).toHaveBeenCalledTimes(1)
  expect(answered).not.toHaveBeenCalled()
})
