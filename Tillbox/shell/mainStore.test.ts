import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { CoinBalance, CoinConfig } from '#common/server/records'
import { useMainStore } from './mainStore'
import { coin_list_config, getCoinPrice, getTsfInfo } from './requests'

vi.mock(import('./requests'), async (original) => ({
  ...(await original()),
  coin_list_config: vi.fn(),
  getCoinPrice: vi.fn(),
  getTsfInfo: vi.fn(),
}))

const reply = <Result>(result: Result) => shallowRef({ code: 0, result })

beforeEach(() => void setActivePinia(createPinia()))

/** Asks for the tokens, and gives the way to answer with a balance of USDT. */
function askForTokens() {
  let answer: (coins: CoinConfig[]) => void = () => {}
  vi.mocked(coin_list_config).mockReturnValueOnce(new Promise((resolve) => (answer = (coins) => resolve(reply(coins)))))
  const asked = useMainStore().getTokenList('')
  return (balance?: string) => {
    answer([{ coinType: 2, userBalanceInfoVo: { balance } } as CoinConfig])
    return asked
  }
}

it('a token list changes a balance only where it knows better', async () => {
  const usdt = () => useMainStore().userTokenList[0]
  const [first, second, third] = [askForTokens(), askForTokens(), askForTokens()]
  await first('1')
  usdt().userBalanceInfoVo = { balance: '50' } as CoinBalance
  await third('3')
  await second('2')
  await askForTokens()(undefined)
  expect(usdt().userBalanceInfoVo?.balance).toBe('50')

  await askForTokens()('40')
  expect(usdt().userBalanceInfoVo?.balance).toBe('40')
})

it('keeps every digit of a balance, and makes up neither balance nor price', async () => {
  const main = useMainStore()
  vi.mocked(getCoinPrice).mockResolvedValue(reply({} as string))
  vi.mocked(getTsfInfo).mockResolvedValue(reply({}))
  await Promise.all([main.getBrixPrice(), main.getUserBalanceInfo()])
  expect([main.brixPrice, main.userBalanceInfo.brixBalance]).toEqual([undefined, undefined])

  vi.mocked(getTsfInfo).mockResolvedValue(reply({ brixBalance: '9007199254.740993001', brixFreezeBalance: 1e-7 }))
  await main.getUserBalanceInfo()
  expect(main.userBalanceInfo).toMatchObject({
    brixBalance: '9007199254.740993101',
    brixFreezeBalance: '0.0000001',
    usdtBalance: '0',
  })
})
