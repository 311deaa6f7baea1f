/*
 * Runs the real main store against mocked requests, with a new Pinia for each test. The tests
 * decide when each reply arrives and then read the store, to check the order of token lists, the
 * clearing after payments and the handling of missing values.
 */
import { flushPromises } from '@vue/test-utils'
import { createPinia, disposePinia, setActivePinia, type Pinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import { notePayment } from '#common/action/payments'
import type { CoinConfig } from '#common/server/records'
import { useMainStore } from './mainStore'
import { brixBalance, coin_list_config, getCoinPrice, getTsfInfo, type GralBalance } from './requests'

// Replaces four requests and keeps the rest of the module. The bare mocks return undefined, so a
// test must set a reply before it calls a loader.
vi.mock(import('./requests'), async (original) => ({
  ...(await original()),
  brixBalance: vi.fn(),
  coin_list_config: vi.fn(),
  getCoinPrice: vi.fn(),
  getTsfInfo: vi.fn(),
}))

const reply = <Result>(result: Result) => shallowRef({ code: 0, result })

let pinia: Pinia
beforeEach(() => void setActivePinia((pinia = createPinia())))
// Stops the effects of this test's stores, so that they don't run on into the next test.
afterEach(() => disposePinia(pinia))

/** Requests the token list. Returns a function that answers the request with a balance in USDT. */
function askForTokens() {
  // A placeholder for the type checker. The promise below runs its callback at once, so `answer`
  // is already the real one when this function returns.
  let answer: (coins: CoinConfig[]) => void = () => {}
  // Queued for one call, which is the `getTokenList` just below. Several open requests can thus be
  // answered in any order.
  vi.mocked(coin_list_config).mockReturnValueOnce(new Promise((resolve) => (answer = (coins) => resolve(reply(coins)))))
  void useMainStore().getTokenList('')
  return (balance: string) => {
    answer([{ coinType: 2, symbolName: 'USDT', userBalanceInfoVo: { balance, imgUrl: 'usdt.png' } } as CoinConfig])
    // Waits until the store has handled the reply, so that a test can read the list right after
    // `await`.
    return flushPromises()
  }
}

const usdt = () => {
  const [{ symbolName, userBalanceInfoVo: held }] = useMainStore().userTokenList
  return [symbolName, held?.imgUrl, held?.balance]
}

it('ignores a token list that arrives after a newer one', async () => {
  // The first reply is outdated, but it fills an empty list. The third is the latest and replaces
  // it. The second is outdated and finds a filled list, so it is dropped.
  const [first, second, third] = [askForTokens(), askForTokens(), askForTokens()]
  await first('1')
  expect(usdt()).toEqual(['USDT', 'usdt.png', '1'])
  await third('3')
  await second('2')
  expect(usdt()).toEqual(['USDT', 'usdt.png', '3'])
})

it('clears balances after a payment, and loads only those that a page shows', async () => {
  const main = useMainStore()
  vi.mocked(getTsfInfo).mockResolvedValueOnce(reply({ usdtBalance: '50' }))
  vi.mocked(brixBalance).mockResolvedValueOnce(reply({ brixBalance: '7' } as GralBalance))
  await Promise.all([main.getUserBalanceInfo(), main.getBalance(), askForTokens()('50')])
  const balances = () => [main.userBalanceInfo.usdtBalance, main.Balance.brixBalance, ...usdt()]
  expect(balances()).toEqual(['50', '7', 'USDT', 'usdt.png', '50'])

  // The token list is filled again with 40 at the end of a round, so that the second payment has a
  // token balance to clear.
  for (const isKnown of [true, false]) {
    const requests = [getTsfInfo, brixBalance].map((request) => vi.mocked(request).mockClear())
    notePayment({ isKnown })
    await flushPromises()
    expect(balances()).toEqual([undefined, undefined, 'USDT', 'usdt.png', undefined])
    // The store itself must not load balances after a payment. It leaves that to the pages.
    for (const request of requests) expect(request).not.toHaveBeenCalled()
    await askForTokens()('40')
  }
})

it('keeps all digits of a balance, takes a missing balance as 0, and a missing price as unknown', async () => {
  const main = useMainStore()
  vi.mocked(getCoinPrice).mockResolvedValue(reply({} as string))
  vi.mocked(getTsfInfo).mockResolvedValue(reply({}))
  // An empty record counts as loaded, so its balance is 0. An empty price is not a known amount,
  // so the price stays undefined.
  await Promise.all([main.getBrixPrice(), main.getUserBalanceInfo()])
  expect([main.brixPrice, main.userBalanceInfo.brixBalance]).toEqual([undefined, '0'])

  // The frozen part is added to the balance: 9007199254.740993001 + 0.0000001 =
  // 9007199254.740993101. A plain number can't hold that many digits, and it would print the small
  // amount as 1e-7.
  vi.mocked(getTsfInfo).mockResolvedValue(reply({ brixBalance: '9007199254.740993001', brixFreezeBalance: 1e-7 }))
  await main.getUserBalanceInfo()
  expect(main.userBalanceInfo).toMatchObject({
    brixBalance: '9007199254.740993101',
    brixFreezeBalance: '0.0000001',
    usdtBalance: '0',
  })
})
