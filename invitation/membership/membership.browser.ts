import { expect, soon, test, type Phone } from '#tests/phone'

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
const sent = (phone: Phone, path: string) => phone.requests.filter((request) => request.url().includes(path))

async function usdtOf(phone: Phone) {
  const { usdtBalance, usdtFreezeBalance } = (await phone.askServer('/user/tsf/info')).result
  return { free: Number(usdtBalance), frozen: Number(usdtFreezeBalance) }
}

test.beforeEach(({ phone }) => void (phone.answers.verify = true))

test.describe('a membership', () => {
  async function openSheet(phone: Phone) {
    await button(phone, /^Pay$/).click()
    await button(phone, 'Agree and pay').click()
  }

  test('is renewed once, for the card that is lit', async ({ phone }) => {
    const before = await usdtOf(phone)
    await phone.open('invitation', '/member/open')
    await button(phone, /Annual pass/).click()
    await expect(phone.page.getByText('extended by 360 days')).toBeVisible()
    await openSheet(phone)
    await button(phone, 'Confirm payment').dblclick()
    // Behind the success, all is chosen anew for the new membership.
    await expect(phone.page.locator('button[aria-pressed=true]').last()).toContainText('Monthly pass')
    await button(phone, 'View order').click()
    await expect(phone.page.getByText('367.2 USDT')).toBeVisible()
    await expect(phone.page.getByText('Upgrade duration')).toBeVisible()
    expect(sent(phone, '/order/create').map((request) => request.postDataJSON())).toEqual([
      { memberType: 1, memberScaleId: 103, memberPackageType: 2, payCoinType: 2 },
    ])
    expect((await usdtOf(phone)).free).toBeCloseTo(before.free - 367.2)
  })

  test('is not sold at the price of an earlier choice, nor as a downgrade', async ({ phone }) => {
    const pay = button(phone, /^Pay$/)
    await phone.open('invitation', '/member/open')
    await expect(pay).toBeEnabled()
    await button(phone, /Meeting size/).click()
    await button(phone, /^20$/).click()
    await expect(phone.page.getByText('Subscription not available')).toBeVisible()
    await expect(pay).toBeDisabled()

    await button(phone, /Premium Member/).click()
    await expect(phone.page.locator('footer')).toContainText('Price difference')
    // No price is asked for a card of the plan before.
    expect(await phone.hasShown('This meeting size is not on sale')).toBe(false)
    for (const [path, choice] of [
      ['pay/info', /Annual pass/],
      ['package/list', /^USDT$/],
      ['scale/list', /Premium Member/],
    ] as const) {
      await phone.page.route(`**/${path}`, (route) => route.abort(), { times: 1 })
      await button(phone, choice).click()
      await expect(button(phone, 'Reload')).toBeVisible()
      await expect(pay).toBeDisabled()
      await button(phone, 'Reload').click()
      await expect(pay).toBeEnabled()
    }
  })

  test('paid while another plan is looked at leaves that choice, at its new price', async ({ phone }) => {
    const { page } = phone
    let answer = () => {}
    await page.route('**/order/create', async (route) => {
      await new Promise<void>((resolve) => (answer = resolve))
      await route.continue()
    })
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await page.clock.install()
    await button(phone, 'Confirm payment').click()
    await soon(() => sent(phone, '/order/create').length).toBe(1)
    await page.clock.fastForward(10_000)
    await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
    await button(phone, /Premium Member/).click()
    await expect(page.locator('footer')).toContainText('Price difference')
    const price = await page.locator('footer b').textContent()

    answer()
    await button(phone, 'Got it').click()
    await expect(page.getByText('Your earlier transaction has gone through.')).toBeHidden()
    await expect(page.locator('footer b')).toHaveText(/^\d/)
    await expect(page.locator('footer b')).not.toHaveText(price ?? '')
    await expect(button(phone, /Premium Member/)).toHaveAttribute('aria-pressed', 'true')
    expect(await phone.hasShown('Subscription successful')).toBe(false)
  })

  test('reads a verdict that comes as text', async ({ phone }) => {
    const result = { payBizType: '0', payAmount: '9', payCoinType: '2', memberType: '1' }
    await phone.page.route('**/pay/info', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.open('invitation', '/member/open')
    await expect(phone.page.getByText('Subscription not available')).toBeVisible()
    await expect(button(phone, /^Pay$/)).toBeDisabled()
  })

  test('is not sold without a price', async ({ phone }) => {
    const result = { payBizType: 2, payAmount: null, payCoinType: 2, memberType: 1 }
    await phone.page.route('**/pay/info', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.open('invitation', '/member/open')
    await expect(phone.page.locator('footer')).toContainText('-- USDT')
    await expect(button(phone, /^Pay$/)).toBeDisabled()
  })

  test('is paid at the price of the moment, for the term that was chosen, in either coin', async ({ phone }) => {
    const { page } = phone
    await page.route('**/package/list', async (route) => {
      const response = await route.fetch()
      const reply = await response.json()
      if (route.request().postDataJSON().coinType === 1) reply.result.reverse()
      await route.fulfill({ response, json: reply })
    })
    await phone.open('invitation', '/member/open')
    await button(phone, /Monthly pass/).click()
    await button(phone, /^USDT$/).click()
    await expect(button(phone, /BRIX.*Monthly pass/)).toHaveAttribute('aria-pressed', 'true')
    await expect(button(phone, /^Pay$/)).toBeEnabled()

    await page.route('**/pay/info', async (route) => {
      const response = await route.fetch()
      const reply = await response.json()
      reply.result.payAmount = '98765'
      await route.fulfill({ response, json: reply })
    })
    await openSheet(phone)
    await expect(page.getByRole('dialog', { name: 'Subscribe' })).toContainText('98,765')
  })

  test('is ordered as soon as the host has said yes, though another price is on its way', async ({ phone }) => {
    const { page } = phone
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await expect(button(phone, 'Confirm payment')).toBeEnabled()
    await page.route('**/pay/info', () => {})
    // The user comes back after a long absence, so that all is asked for anew, and has said yes.
    phone.answers.verify = async () => {
      await page.evaluate(() => {
        const { now } = Date
        for (const value of [true, false]) {
          Object.defineProperty(document, 'hidden', { value, configurable: true })
          document.dispatchEvent(new Event('visibilitychange'))
          Date.now = () => now() + 100_000
        }
        Date.now = now
      })
      return true
    }
    await button(phone, 'Confirm payment').click()
    await expect(page.getByText('Subscription successful')).toBeVisible()
    expect(sent(phone, '/order/create')).toHaveLength(1)
  })

  test('does not read as paid when the session has ended', async ({ phone }) => {
    await phone.page.route('**/order/create', (route) => route.fulfill({ status: 401, json: { code: 13 } }))
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await button(phone, 'Confirm payment').click()
    await expect(phone.page.getByRole('alert')).toBeVisible()
    await expect(button(phone, 'Confirm payment')).toBeEnabled()
    expect(await phone.hasShown('Subscription successful')).toBe(false)
  })
})

test.describe('a deposit', () => {
  async function openSheet(phone: Phone, amount: string) {
    await phone.open('invitation', '/finance/join')
    await button(phone, /90 days/).click()
    await phone.page.getByRole('textbox').fill(amount)
    await button(phone, 'Participate now').click()
  }

  test('is made once, matures, and comes back with its reward', async ({ phone }) => {
    const operator = (name: string) => phone.askServer('/__phone/operator', name)
    // The redemptions that are under way arrive first.
    for (let day = 0; day < 2; day++) await operator('Let a day pass')
    const before = await usdtOf(phone)
    await openSheet(phone, '200')
    await expect(phone.page.getByRole('dialog').getByText('3 USDT')).toBeVisible()
    await button(phone, 'Confirm participation').dblclick()
    await expect(phone.page.getByText('Participation successful!')).toBeVisible()
    expect(sent(phone, '/finance/submit/deposit').map((request) => request.postDataJSON())).toEqual([
      { portfolioId: 302, depositAmount: 200 },
    ])
    const joined = await usdtOf(phone)
    expect(joined.free).toBeCloseTo(before.free - 200)
    expect(joined.frozen).toBeCloseTo(before.frozen + 200)

    await operator('Let the newest deposit mature')
    await button(phone, 'View details').click()
    await button(phone, 'Redeem now').click()
    await button(phone, 'Confirm redemption').dblclick()
    await expect(phone.page.getByText('203 USDT')).toBeVisible()
    await expect(phone.page.getByText('Redemption processing')).toBeVisible()
    await phone.gesture()
    await expect(button(phone, 'Redeeming')).toBeDisabled()
    expect(phone.count('verify')).toBe(2)

    await operator('Let a day pass')
    const bills = (await phone.askServer('/user/wallet/bill/page', { pageNum: 1, pageSize: 20 })).result.list
    expect(bills).toContainEqual(expect.objectContaining({ amount: '3', description: 'Earn reward' }))
    expect(bills).toContainEqual(expect.objectContaining({ amount: '200', description: 'Redeemed from Earn' }))
  })

  test('promises no day of arrival before the server has named one, and Reload brings all', async ({ phone }) => {
    await phone.page.route('**/api/**', (route) => route.abort())
    await phone.open('invitation', '/finance/join')
    await expect(button(phone, 'Reload')).toBeVisible()
    await expect(phone.page.getByText('within -- business days')).toBeVisible()

    await phone.page.unroute('**/api/**')
    await button(phone, 'Reload').click()
    await expect(phone.page.getByText('within 1 business days')).toBeVisible()
    await expect(phone.page.getByText('-- USDT')).toBeHidden()
  })

  test('can be made with what was topped up at the host meanwhile', async ({ phone }) => {
    let usdtBalance = '20'
    await phone.page.route('**/user/tsf/info', (route) => route.fulfill({ json: { code: 0, result: { usdtBalance } } }))
    await phone.open('invitation', '/finance/join')
    await button(phone, /^20 USDT/).click()
    usdtBalance = '520'
    await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await expect(button(phone, /^520 USDT/)).toBeVisible()
  })

  test('is not turned away by a quota that has grown meanwhile', async ({ phone }) => {
    let remindDepositAmount = 100
    await phone.page.route('**/portfolio/list/2', (route) =>
      route.fulfill({ json: { code: 0, result: [{ id: 302, duration: 90, remindDepositAmount }] } }),
    )
    await openSheet(phone, '200')
    await expect(phone.page.getByText('Insufficient remaining quota')).toBeVisible()
    remindDepositAmount = 300
    await button(phone, 'Participate now').click()
    await expect(button(phone, 'Confirm participation')).toBeVisible()
  })

  test('whose reply is lost is not offered a second time', async ({ phone }) => {
    await phone.page.route('**/finance/submit/deposit', (route) => route.abort())
    await openSheet(phone, '200')
    await button(phone, 'Confirm participation').click()
    await expect(phone.page.getByRole('textbox')).toHaveValue('')
    await soon(() => sent(phone, '/portfolio/list/2').length).toBe(2)
    expect(await phone.hasShown('Participation successful!')).toBe(false)
  })

  test('shows no yield of an earlier amount when its own can not be had, and is not made without', async ({
    phone,
  }) => {
    const { page } = phone
    await phone.open('invitation', '/finance/join')
    await page.getByRole('textbox').fill('100')
    await expect(page.getByText('0.375 USDT')).toBeVisible()
    await page.route('**/pre/submit/deposit', (route) => route.abort())
    await page.getByRole('textbox').fill('1000')
    await expect(page.getByText('0.375 USDT')).toBeHidden()

    await button(phone, 'Participate now').click()
    await expect(button(phone, 'Confirm participation')).toBeDisabled()
    await page.unroute('**/pre/submit/deposit')
    await page.getByRole('dialog').getByRole('button', { name: 'Reload' }).click()
    await expect(page.getByRole('dialog')).toContainText('3.75 USDT')
    await expect(button(phone, 'Confirm participation')).toBeEnabled()
  })

  test('is missing in no total once the list has come after an outage', async ({ phone }) => {
    const { page } = phone
    await page.setViewportSize({ width: 320, height: 568 })
    await page.route('**/finance/**', (route) => route.abort())
    await phone.open('invitation', '/finance/overview')
    await expect(button(phone, 'Reload')).toBeVisible()
    await page.unroute('**/finance/**')
    await soon(async () => {
      for (const way of [-300, 300]) await page.mouse.wheel(0, way)
      return page.getByText('Fixed-term').count()
    }).toBeGreaterThan(0)
    await expect(page.getByText('$ --')).toHaveCount(0)
  })

  test('is redeemed early after a warning, and not without the host', async ({ phone }) => {
    Object.assign(phone.answers, { verify: false, getPageArgs: { goJoinDetail: 1, goJoinOrderId: 7031 } })
    await phone.open('invitation')
    await button(phone, 'Early redemption').click()
    await button(phone, 'OK').click()
    await expect(phone.page.getByText('-3 USDT')).toBeVisible()
    await expect(phone.page.getByText('forfeit all rewards')).toBeVisible()
    // So far the server has named only the arrival at maturity.
    await expect(phone.page.getByText('Estimated arrival time')).toBeHidden()
    await button(phone, 'Confirm redemption').click()
    await soon(() => phone.events).toContain('verify answered')
    await expect(button(phone, 'Confirm redemption')).toBeEnabled()
    expect(sent(phone, '/holder/redeem/7031')).toEqual([])

    phone.answers.verify = true
    await button(phone, 'Confirm redemption').click()
    await expect(phone.page.getByText('297 USDT')).toBeVisible()
    await expect(phone.page.getByText('Estimated arrival time')).toBeVisible()
    await button(phone, 'View details').click()
    await phone.expectRoute('/finance/advanceOrderDetail', { id: '7031' })
  })

  test('that keeps its reward is not said to forfeit it, and an untold payout or fee is not 0', async ({ phone }) => {
    const result = {
      id: 1,
      depositStatus: 1,
      isRewardInterest: true,
      redeemInterest: 1.75,
      estimatedIncomeAmount: null,
    }
    await phone.page.route('**/finance/user/holder/1', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.open('invitation', '/finance/redeemDetail?id=1')
    await expect(phone.page.getByText('1.75 USDT')).toBeVisible()
    await expect(phone.page.locator('footer')).toContainText(/amount--.*fee --/)
    for (const text of ['forfeit all rewards', 'No fee', /^0%$/]) await expect(phone.page.getByText(text)).toBeHidden()
  })

  test('whose details are slow to come leaves no one on its result page', async ({ phone }) => {
    await phone.page.route('**/finance/user/holder/7031', () => {})
    for (const [result, way, path] of [
      ['/finance/joinSuccess', 'Go to USDT Earn', '/finance/join'],
      ['/finance/redeemSuccess', 'Earn account', '/finance/overview'],
    ]) {
      await phone.open('invitation', `${result}?id=7031`)
      await soon(() => sent(phone, '/holder/7031').length).toBe(1)
      await button(phone, way).click()
      await phone.expectRoute(path)
    }
  })

  test('that was redeemed on another phone is not offered again', async ({ phone }) => {
    const result = { id: 1, depositStatus: 1 }
    await phone.page.route('**/finance/user/holder/1', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.page.route('**/finance/holder/redeem/1', (route) => {
      result.depositStatus = 4
      return route.fulfill({ json: { code: 7, message: 'Redeemed already' } })
    })
    await phone.open('invitation', '/finance/redeemDetail?id=1')
    await button(phone, 'Confirm redemption').click()
    await expect(phone.page.getByText('Redeemed already')).toBeVisible()
    await expect(button(phone, 'Redeeming')).toBeDisabled()
  })

  test('that has just been redeemed is not offered again by an older answer', async ({ phone }) => {
    let endsAt = Infinity
    await phone.page.route('**/finance/user/holder/1', (route) =>
      route.fulfill({ json: { code: 0, result: { id: 1, depositStatus: Date.now() < endsAt ? 1 : 4 } } }),
    )
    await phone.page.route('**/finance/holder/redeem/1', (route) => {
      endsAt = Date.now() + 2500
      return route.fulfill({ json: { code: 0 } })
    })
    await phone.open('invitation', '/finance/redeemDetail?id=1')
    await button(phone, 'Confirm redemption').click()
    await phone.expectRoute('/finance/redeemSuccess', { id: '1' })
    await phone.gesture()
    await expect(button(phone, 'Redeeming')).toBeDisabled()
  })

  test('that could not be read is not redeemed, whatever its id', async ({ phone }) => {
    await phone.open('invitation', `/finance/redeemDetail?id=${encodeURIComponent('../../holder/redeem/7031')}`)
    await expect(button(phone, 'Reload')).toBeVisible()
    await expect(button(phone, 'Confirm redemption')).toBeDisabled()
    expect(sent(phone, '/finance/holder/redeem/')).toEqual([])
  })
})
