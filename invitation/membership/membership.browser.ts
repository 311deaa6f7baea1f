/*
 * Drives the membership and deposit pages in a real browser and checks both what the user sees and
 * what the page sends. Each test prepares the answers of the host (`phone.answers`) and of the
 * server (`page.route`) before the step that asks for them, then taps through the page. Orders are
 * counted in `phone.requests`, and balances are read with `askServer`, independent of what the
 * page shows. Money is compared with a balance read at the start of the test, not with fixed
 * totals. Checks that something didn't happen come after a visible result, since they would pass
 * too early otherwise.
 */
import { expect, soon, test, type Phone } from '#tests/phone'

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name })
/**
 * Compares by substring, so the path must be specific: "/finance/submit/deposit" doesn't count the
 * requests to "/pre/submit/deposit" that only calculate a yield.
 */
const sent = (phone: Phone, path: string) => phone.requests.filter((request) => request.url().includes(path))

async function usdtOf(phone: Phone) {
  const { usdtBalance, usdtFreezeBalance } = (await phone.askServer('/user/tsf/info')).result
  return { free: Number(usdtBalance), frozen: Number(usdtFreezeBalance) }
}

// By default the host confirms each payment. Tests about a refusal or a slow confirmation replace
// this answer themselves.
test.beforeEach(({ phone }) => void (phone.answers.verify = true))

test.describe('memberships', () => {
  async function openSheet(phone: Phone) {
    // The name needs a pattern with both ends fixed. Playwright compares plain strings by
    // substring and ignores case, so "Pay" would also find "Agree and pay" and "Confirm payment".
    await button(phone, /^Pay$/).click()
    await button(phone, 'Agree and pay').click()
  }

  test('a double tap renews once, for the selected package', async ({ phone }) => {
    const before = await usdtOf(phone)
    await phone.open('invitation', '/member/open')
    await button(phone, /Annual pass/).click()
    await expect(phone.page.getByText('extended by 360 days')).toBeVisible()
    await openSheet(phone)
    // The second tap lands while the first payment may still be running. If it got through, the
    // list of orders below would have two entries.
    await button(phone, 'Confirm payment').dblclick()
    // The page behind the success sheet has preselected a package for the new membership.
    await expect(phone.page.locator('button[aria-pressed=true]').last()).toContainText('Monthly pass')
    await button(phone, 'View order').click()
    await expect(phone.page.getByText('367.2 USDT')).toBeVisible()
    await expect(phone.page.getByText('Upgrade duration')).toBeVisible()
    // Package type 2 is the annual pass tapped above, and coin type 2 is the one the page starts
    // with. Comparing the whole list checks the number of orders together with their content.
    expect(sent(phone, '/order/create').map((request) => request.postDataJSON())).toEqual([
      { memberType: 1, memberScaleId: 103, memberPackageType: 2, payCoinType: 2 },
    ])
    // Decimal fractions such as 367.2 aren't exact in binary, so the difference is compared to two
    // decimals.
    expect((await usdtOf(phone)).free).toBeCloseTo(before.free - 367.2)
  })

  test('can’t be paid as a downgrade, or at the price of an earlier choice', async ({ phone }) => {
    const pay = button(phone, /^Pay$/)
    await phone.open('invitation', '/member/open')
    // Wait until the button is enabled once. It is also disabled while the page loads, so the
    // later check for a disabled button would prove nothing without this.
    await expect(pay).toBeEnabled()
    await button(phone, /Meeting size/).click()
    await button(phone, /^20$/).click()
    await expect(phone.page.getByText('Subscription not available')).toBeVisible()
    await expect(pay).toBeDisabled()

    await button(phone, /Premium Member/).click()
    await expect(phone.page.locator('footer')).toContainText('Price difference')
    // No price has been requested for a package of the previously chosen plan.
    expect(await phone.hasShown('This meeting size is not on sale')).toBe(false)
    // Each round fails a request one level higher in the chain of choices. The annual pass changes
    // only the price, the coin changes the packages, and the plan changes the scales. Premium
    // Member is already chosen by then, so the last tap relies on `choosePlan` loading the scales
    // again for an unchanged plan.
    for (const [path, choice] of [
      ['pay/info', /Annual pass/],
      ['package/list', /^USDT$/],
      ['scale/list', /Premium Member/],
    ] as const) {
      // Only the first matching request fails, so the one sent by "Reload" reaches the server and
      // the page can recover.
      await phone.page.route(`**/${path}`, (route) => route.abort(), { times: 1 })
      await button(phone, choice).click()
      await expect(button(phone, 'Reload')).toBeVisible()
      await expect(pay).toBeDisabled()
      await button(phone, 'Reload').click()
      await expect(pay).toBeEnabled()
    }
  })

  test('a payment that ends while the user looks at another plan keeps that plan, and updates its price', async ({
    phone,
  }) => {
    const { page } = phone
    // Does nothing until the order request arrives. The handler below then replaces it with the
    // function that lets the request go on.
    let answer = () => {}
    await page.route('**/order/create', async (route) => {
      await new Promise<void>((resolve) => (answer = resolve))
      await route.continue()
    })
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await page.clock.install()
    await button(phone, 'Confirm payment').click()
    // The order must have left before the clock jumps. Otherwise the ten seconds would pass before
    // there is a payment to wait for.
    await soon(() => sent(phone, '/order/create').length).toBe(1)
    await page.clock.fastForward(10_000)
    await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
    await button(phone, /Premium Member/).click()
    await expect(page.locator('footer')).toContainText('Price difference')
    // The price of the other plan as calculated for the old membership. It must change once the
    // payment has gone through.
    const price = await page.locator('footer b').textContent()

    // Only now does the order reach the server, while the user is looking at another plan.
    answer()
    await button(phone, 'Got it').click()
    await expect(page.getByText('Your earlier transaction has gone through.')).toBeHidden()
    // Wait for a digit first. While the price is loading, a placeholder such as "--" would also
    // differ from the old price and satisfy the next check.
    await expect(page.locator('footer b')).toHaveText(/^\d/)
    await expect(page.locator('footer b')).not.toHaveText(price ?? '')
    await expect(button(phone, /Premium Member/)).toHaveAttribute('aria-pressed', 'true')
    expect(await phone.hasShown('Subscription successful')).toBe(false)
  })

  test('recognises a downgrade when the server sends numbers as text', async ({ phone }) => {
    // The type of the transaction is the text "0", which isn't strictly equal to the number 0. The
    // amount is present, so a missing price can't be what disables the button.
    const result = { payBizType: '0', payAmount: '9', payCoinType: '2', memberType: '1' }
    await phone.page.route('**/pay/info', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.open('invitation', '/member/open')
    await expect(phone.page.getByText('Subscription not available')).toBeVisible()
    await expect(button(phone, /^Pay$/)).toBeDisabled()
  })

  test('can’t be paid while the price is missing', async ({ phone }) => {
    // Only the amount is missing here. The footer must show "--" for it, since a 0 would look like
    // a free membership.
    const result = { payBizType: 2, payAmount: null, payCoinType: 2, memberType: 1 }
    await phone.page.route('**/pay/info', (route) => route.fulfill({ json: { code: 0, result } }))
    await phone.open('invitation', '/member/open')
    await expect(phone.page.locator('footer')).toContainText('-- USDT')
    await expect(button(phone, /^Pay$/)).toBeDisabled()
  })

  test('keeps the chosen term when the user changes the coin, and asks for the latest price', async ({ phone }) => {
    const { page } = phone
    await page.route('**/package/list', async (route) => {
      const response = await route.fetch()
      const reply = await response.json()
      // With the list reversed for one coin, the same package stands at another position. The page
      // keeps the right one only if it looks for the package type, not for the index or the first
      // row.
      if (route.request().postDataJSON().coinType === 1) reply.result.reverse()
      await route.fulfill({ response, json: reply })
    })
    await phone.open('invitation', '/member/open')
    await button(phone, /Monthly pass/).click()
    await button(phone, /^USDT$/).click()
    await expect(button(phone, /BRIX.*Monthly pass/)).toHaveAttribute('aria-pressed', 'true')
    await expect(button(phone, /^Pay$/)).toBeEnabled()

    // Set only after the first price has loaded, so 98,765 can only come from a request made
    // later, when the sheet opens.
    await page.route('**/pay/info', async (route) => {
      const response = await route.fetch()
      const reply = await response.json()
      reply.result.payAmount = '98765'
      await route.fulfill({ response, json: reply })
    })
    await openSheet(phone)
    await expect(page.getByRole('dialog', { name: 'Subscribe' })).toContainText('98,765')
  })

  test('orders at once after the host’s confirmation, even if the price is being loaded again', async ({ phone }) => {
    const { page } = phone
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await expect(button(phone, 'Confirm payment')).toBeEnabled()
    // This handler never answers, so each price request from here on stays pending. The order can
    // only go out with the terms taken from the price loaded before.
    await page.route('**/pay/info', () => {})
    // The user takes so long to confirm in the host that the page, when it shows again, loads everything again.
    phone.answers.verify = async () => {
      await page.evaluate(() => {
        const { now } = Date
        // First the page is hidden at the real time, then shown with a clock that is 100,000 ms
        // ahead, so it believes that it was away for 100 seconds. The real clock is restored
        // afterwards.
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

  test('shows no success when the session has expired', async ({ phone }) => {
    await phone.page.route('**/order/create', (route) => route.fulfill({ status: 401, json: { code: 13 } }))
    await phone.open('invitation', '/member/open')
    await openSheet(phone)
    await button(phone, 'Confirm payment').click()
    // The alert shows that the failure has been handled. Only then does it mean something that no
    // success has appeared, and the button must be free for another attempt.
    await expect(phone.page.getByRole('alert')).toBeVisible()
    await expect(button(phone, 'Confirm payment')).toBeEnabled()
    expect(await phone.hasShown('Subscription successful')).toBe(false)
  })
})

test.describe('deposits', () => {
  // Also opens the page, unlike the helper for memberships, so a test must set its routes before
  // calling this.
  async function openSheet(phone: Phone, amount: string) {
    await phone.open('invitation', '/finance/join')
    await button(phone, /90 days/).click()
    await phone.page.getByRole('textbox').fill(amount)
    await button(phone, 'Participate now').click()
  }

  test('a double tap deposits once, and after maturity redeems once, with the reward', async ({ phone }) => {
    const operator = (name: string) => phone.askServer('/__phone/operator', name)
    // Let the money of earlier redemptions arrive first, because it would change the balance.
    for (let day = 0; day < 2; day++) await operator('Let a day pass')
    // Read after the days have passed, so that money from earlier redemptions is already included.
    const before = await usdtOf(phone)
    await openSheet(phone, '200')
    await expect(phone.page.getByRole('dialog').getByText('3 USDT')).toBeVisible()
    await button(phone, 'Confirm participation').dblclick()
    await expect(phone.page.getByText('Participation successful!')).toBeVisible()
    // Portfolio 302 is the one for 90 days. The amount is typed as text but must be sent as a
    // number.
    expect(sent(phone, '/finance/submit/deposit').map((request) => request.postDataJSON())).toEqual([
      { portfolioId: 302, depositAmount: 200 },
    ])
    const joined = await usdtOf(phone)
    expect(joined.free).toBeCloseTo(before.free - 200)
    // A deposit moves money from the free to the frozen balance, so both change by the same 200.
    expect(joined.frozen).toBeCloseTo(before.frozen + 200)

    await operator('Let the newest deposit mature')
    await button(phone, 'View details').click()
    await button(phone, 'Redeem now').click()
    await button(phone, 'Confirm redemption').dblclick()
    // The deposit of 200 plus the reward of 3 that the sheet promised.
    await expect(phone.page.getByText('203 USDT')).toBeVisible()
    await expect(phone.page.getByText('Redemption processing')).toBeVisible()
    await phone.gesture()
    await expect(button(phone, 'Redeeming')).toBeDisabled()
    // Four taps on the two confirm buttons, but the host was asked only twice: once for the
    // deposit and once for the redemption.
    expect(phone.count('verify')).toBe(2)

    await operator('Let a day pass')
    const bills = (await phone.askServer('/user/wallet/bill/page', { pageNum: 1, pageSize: 20 })).result.list
    // The reward and the deposit are booked as separate bills of 3 and 200, not as one of 203.
    expect(bills).toContainEqual(expect.objectContaining({ amount: '3', description: 'Earn reward' }))
    expect(bills).toContainEqual(expect.objectContaining({ amount: '200', description: 'Redeemed from Earn' }))
  })

  test('shows “--” business days until the rule is loaded, and “Reload” loads everything', async ({ phone }) => {
    await phone.page.route('**/api/**', (route) => route.abort())
    await phone.open('invitation', '/finance/join')
    await expect(button(phone, 'Reload')).toBeVisible()
    await expect(phone.page.getByText('within -- business days')).toBeVisible()

    await phone.page.unroute('**/api/**')
    await button(phone, 'Reload').click()
    await expect(phone.page.getByText('within 1 business days')).toBeVisible()
    // No amount may be left as a placeholder, which shows that "Reload" loaded more than the rule.
    await expect(phone.page.getByText('-- USDT')).toBeHidden()
  })

  test('shows the new balance after a top-up in the host app', async ({ phone }) => {
    // The route reads this variable at each request, so assigning a new value changes the next
    // answer without a new route.
    let usdtBalance = '20'
    await phone.page.route('**/user/tsf/info', (route) => route.fulfill({ json: { code: 0, result: { usdtBalance } } }))
    await phone.open('invitation', '/finance/join')
    await button(phone, /^20 USDT/).click()
    usdtBalance = '520'
    // Stands for the return from the host app. The page must load the balance again on this event
    // alone.
    await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await expect(button(phone, /^520 USDT/)).toBeVisible()
  })

  test('accepts a larger amount once the quota has grown', async ({ phone }) => {
    let remindDepositAmount = 100
    await phone.page.route('**/portfolio/list/2', (route) =>
      route.fulfill({ json: { code: 0, result: [{ id: 302, duration: 90, remindDepositAmount }] } }),
    )
    await openSheet(phone, '200')
    await expect(phone.page.getByText('Insufficient remaining quota')).toBeVisible()
    // 200 exceeds the first quota of 100 but fits into 300. The page still holds the old quota, so
    // the tap has to ask the server before it refuses.
    remindDepositAmount = 300
    await button(phone, 'Participate now').click()
    await expect(button(phone, 'Confirm participation')).toBeVisible()
  })

  test('clears the amount when the reply to a deposit is lost', async ({ phone }) => {
    // To the page, a request that breaks off looks the same as a deposit whose reply got lost: it
    // can't know whether the money was taken.
    await phone.page.route('**/finance/submit/deposit', (route) => route.abort())
    await openSheet(phone, '200')
    await button(phone, 'Confirm participation').click()
    await expect(phone.page.getByRole('textbox')).toHaveValue('')
    // The first request comes from opening the page, the second from loading the quota again after
    // the failed deposit.
    await soon(() => sent(phone, '/portfolio/list/2').length).toBe(2)
    expect(await phone.hasShown('Participation successful!')).toBe(false)
  })

  test('clears the yield of the old amount if the new one fails to load, and can’t be confirmed without', async ({
    phone,
  }) => {
    const { page } = phone
    await phone.open('invitation', '/finance/join')
    await page.getByRole('textbox').fill('100')
    await expect(page.getByText('0.375 USDT')).toBeVisible()
    await page.route('**/pre/submit/deposit', (route) => route.abort())
    await page.getByRole('textbox').fill('1000')
    // The old yield belongs to 100, not to 1000. It must disappear although no new yield arrives
    // to replace it.
    await expect(page.getByText('0.375 USDT')).toBeHidden()

    await button(phone, 'Participate now').click()
    await expect(button(phone, 'Confirm participation')).toBeDisabled()
    await page.unroute('**/pre/submit/deposit')
    await page.getByRole('dialog').getByRole('button', { name: 'Reload' }).click()
    // Ten times the amount gives ten times the yield: 0.375 for 100 and 3.75 for 1000. The old
    // text "0.375 USDT" doesn't contain "3.75 USDT", so it can't pass by mistake.
    await expect(page.getByRole('dialog')).toContainText('3.75 USDT')
    await expect(button(phone, 'Confirm participation')).toBeEnabled()
  })

  test('loads the totals again when the list loads after an outage', async ({ phone }) => {
    const { page } = phone
    await page.setViewportSize({ width: 320, height: 568 })
    await page.route('**/finance/**', (route) => route.abort())
    await phone.open('invitation', '/finance/overview')
    await expect(button(phone, 'Reload')).toBeVisible()
    await page.unroute('**/finance/**')
    // Scrolls up before down in each attempt, because a page that is already at its end wouldn't
    // move on a downward scroll alone. This repeats until the list has an entry.
    await soon(async () => {
      for (const way of [-300, 300]) await page.mouse.wheel(0, way)
      return page.getByText('Fixed-term').count()
    }).toBeGreaterThan(0)
    await expect(page.getByText('$ --')).toHaveCount(0)
  })

  test('redeems early only after a warning and the host’s confirmation', async ({ phone }) => {
    // The host names the order to open, so `open` is called without a path. Both arguments are
    // needed: `goJoinDetail` alone opens no page.
    Object.assign(phone.answers, { verify: false, getPageArgs: { goJoinDetail: 1, goJoinOrderId: 7031 } })
    await phone.open('invitation')
    await button(phone, 'Early redemption').click()
    await button(phone, 'OK').click()
    await expect(phone.page.getByText('-3 USDT')).toBeVisible()
    await expect(phone.page.getByText('forfeit all rewards')).toBeVisible()
    // The server has only sent the arrival date for a redemption at maturity, so the page shows none for an early one.
    await expect(phone.page.getByText('Estimated arrival time')).toBeHidden()
    await button(phone, 'Confirm redemption').click()
    // Wait until the page has the host's refusal. Before that, the list of redemptions would be
    // empty in any case.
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

  test('doesn’t warn about a reward that is kept, and shows “--” for a missing payout or fee', async ({ phone }) => {
    // The reward is marked as kept, the payout is null and the fee is left out, so both forms of a
    // missing value are covered.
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
    // An unknown fee must not look like a fee of zero.
    for (const text of ['forfeit all rewards', 'No fee', /^0%$/]) await expect(phone.page.getByText(text)).toBeHidden()
  })

  test('the buttons of result pages work while the deposit is still loading', async ({ phone }) => {
    // Never answered, so the deposit stays loading and the buttons have only the id in the address
    // to work with.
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

  test('doesn’t offer a redemption again after the server has refused it as done', async ({ phone }) => {
    // Both routes share this object. The refusal sets the status to 4, so the page learns of it
    // only if it loads the deposit again.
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

  test('an outdated answer doesn’t offer a redeemed deposit again', async ({ phone }) => {
    // Until the redemption, each answer has status 1. Afterwards the server stays outdated for 2.5
    // seconds and then reports 4, so a page that trusted the first answer would offer the
    // redemption again.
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

  test('sends no redemption for a deposit that failed to load, even if its id is a path', async ({ phone }) => {
    // Put unencoded after "/finance/user/holder/", the two steps up would lead to
    // "/finance/holder/redeem/7031", so merely loading the deposit would address its redemption.
    // Encoding keeps the slashes inside the id here.
    await phone.open('invitation', `/finance/redeemDetail?id=${encodeURIComponent('../../holder/redeem/7031')}`)
    await expect(button(phone, 'Reload')).toBeVisible()
    await expect(button(phone, 'Confirm redemption')).toBeDisabled()
    expect(sent(phone, '/finance/holder/redeem/')).toEqual([])
  })
})
