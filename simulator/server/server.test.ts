// @vitest-environment node
import BigNumber from 'bignumber.js'
import { beforeEach, expect, test } from 'vitest'
import { answer } from './index'
import { balanceOf, billsOf, book, freeze } from './ledger'
import { worldOf, type World } from './world'

const base = 'http://phone/api'
let count = 0
let token = ''
let world: World

beforeEach(() => {
  // Worlds outlive a test within this module. A new name for each test gives it untouched
  // balances.
  token = `session-10086421-test${count++}`
  world = worldOf(token)!
})

async function post(path: string, body: unknown = {}, authtoken = token) {
  const response = await answer(
    new Request(base + path, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authtoken },
      body: JSON.stringify(body),
    }),
    base,
  )
  // A cut connection has no JSON body to read. `renewed` is null if the reply brings no new token.
  return response.type === 'error' ? 'cut' : { ...(await response.json()), renewed: response.headers.get('authtoken') }
}

const usdt = async (of = token) => (await post('/user/tsf/info', {}, of)).result.usdtBalance

/**
 * Bills hold amounts without a sign, so `operationType` decides whether one is added or
 * subtracted.
 */
const sumOfBills = (coinType: number) =>
  billsOf(world, coinType)
    .reduce((total, { operationType, amount }) => total.plus(operationType === 1 ? amount : `-${amount}`), BigNumber(0))
    .toFixed()

test('each session has its own balances, and an unknown session token is refused', async () => {
  const other = 'session-10086421-another'
  const before = await usdt(other)
  book(world, { coinType: 2, amount: '5.5', businessType: 3 })
  expect(await usdt()).toBe(new BigNumber(before).plus('5.5').toFixed())
  expect(await usdt(other)).toBe(before)

  expect(await usdt('session-10120008-new')).toBe('0')
  // No token at all, a well-formed token with an unknown user, and a text that doesn't match the
  // pattern.
  for (const wrong of ['', 'session-77-main', 'undefined']) {
    expect(await post('/user/tsf/info', {}, wrong)).toMatchObject({ code: 13 })
  }
})

test('each balance is the sum of its bills, and spending more than the balance is refused', () => {
  book(world, { coinType: 2, amount: '0.1', businessType: 3 })
  book(world, { coinType: 2, amount: '0.2', businessType: 3 })
  // Freezing 1 and spending 0.4 of it leaves 0.6 frozen. Spending the total then fails, because
  // the frozen part isn't available, and unfreezing 0.61 would leave -0.01. Both refusals happen
  // before the account is written, so 0.6 remains.
  freeze(world, 3, '1')
  book(world, { coinType: 3, amount: '-0.4', businessType: 1, frozen: true })
  const spendAll = () => book(world, { coinType: 3, amount: `-${balanceOf(world, 3).total}`, businessType: 1 })
  expect(spendAll).toThrow('Insufficient balance')
  expect(() => freeze(world, 3, '-0.61')).toThrow('Insufficient balance')
  expect(balanceOf(world, 3).freezeBalance).toBe('0.6')

  for (const coinType of [1, 2, 3]) expect(balanceOf(world, coinType).total).toBe(sumOfBills(coinType))
})

test('after every operator button and three simulated days, each balance is still the sum of its bills', async () => {
  const { operator } = await post('/__phone/world')
  // The labels include "Let a day pass", so one day has already passed before the loop below.
  for (const button of Object.values<string[]>(operator).flat()) await post('/__phone/operator', button)
  for (let day = 0; day < 3; day++)
    expect(await post('/__phone/operator', 'Let a day pass')).toMatchObject({ note: '' })

  for (const { coinType } of (await post('/user/coin/list', { functionName: '' })).result) {
    expect(balanceOf(world, coinType).total).toBe(sumOfBills(coinType))
  }
})

test('the server fails as chosen in the panel, still takes deposits, and returns to the first balance after a reset', async () => {
  const behave = (server: string) => post('/__phone/world', { server })
  const deposit = { type: 2, amount: '40' }
  const before = await usdt()

  await behave('refusing')
  expect(await post('/user/tsf/info')).toMatchObject({ code: 500100, message: expect.any(String) })
  await behave('expired')
  expect(await post('/user/tsf/info')).toMatchObject({ code: 13 })
  await behave('down')
  expect(await post('/user/tsf/info')).toBe('cut')
  await behave('lost')
  expect(await post('/gral/brix/dayTransVemm')).toBe('cut')

  // The server is still in the state `lost` here, but panel requests don't go through
  // `replyAsChosen`.
  expect(await post('/__phone/chain/rechargeBrixFromWallet', deposit)).toMatchObject({ answer: 1 })
  await behave('normal')
  expect(await usdt()).toBe(new BigNumber(before).plus(40).toFixed())
  // A reset keeps the server's behaviour. Without the return to `normal` above, the last balance
  // couldn't be read.
  await post('/__phone/reset')
  expect(await usdt()).toBe(before)
})

test('a renewed session token is sent once and leads to the same balance', async () => {
  book(world, { coinType: 2, amount: '7', businessType: 3 })
  // The panel's own reply doesn't use up the renewal, so the next ordinary request receives the
  // token, which is the old one with `~2` added.
  await post('/__phone/operator', 'Renew the session token')
  const { renewed } = await post('/user/tsf/info')
  expect(renewed).not.toBe(token)
  expect(await usdt(renewed)).toBe(await usdt())
  expect((await post('/user/tsf/info')).renewed).toBeNull()
})

test('after a simulated day, records are a day older and the daily gift is granted', async () => {
  const [newest] = billsOf(world, 2)
  // These values are taken beforehand, because `passDay` changes the bills in place.
  const { id, createAt, amount } = { ...newest }
  await post('/__phone/operator', 'Let a day pass')
  expect(billsOf(world, 2).find((bill) => bill.id === id)).toMatchObject({
    createAt: createAt - 24 * 60 * 60 * 1000,
    amount,
  })

  const remind = () => answer(new Request(`${base}/gral/brix/remindBrixGive`, { headers: { authtoken: token } }), base)
  // The first request itself marks the gift as shown, which is why the same request then returns
  // `alreadyShow: true`.
  expect((await (await remind()).json()).result).toMatchObject({ giveStatus: true, alreadyShow: false })
  expect((await (await remind()).json()).result).toMatchObject({ giveStatus: true, alreadyShow: true })
})

test('an uploaded picture can be opened at the returned address, and an upload without an id is not found', async () => {
  const form = new FormData()
  form.append('file', new File(['picture'], 'pass port.png', { type: 'image/png' }))
  // No content type is set here: `Request` derives it from the form, including the boundary needed
  // to parse it.
  const sent = await answer(
    new Request(`${base}/media/upload/1`, { method: 'POST', headers: { authtoken: token }, body: form }),
    base,
  )
  const { url } = (await sent.json()).result
  // Opened without a token, as files need no session. The space in the name stays encoded as `%20`
  // in both the stored path and the requested one.
  expect(await (await answer(new Request(url), base)).text()).toBe('picture')
  expect(await post('/media/upload/')).toMatchObject({ code: 404 })
})
