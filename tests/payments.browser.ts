import type { Route } from '@playwright/test'
import { payments as brix } from './payments/brix'
import type { PaymentCase } from './payments/cases'
import { payments as city } from './payments/city'
import { payments as invitation } from './payments/invitation'
import { payments as lottery } from './payments/lottery'
import { payments as redpacket } from './payments/redpacket'
import { payments as wallet } from './payments/wallet'
import { payments as zurnswap } from './payments/zurnswap'
import { expect, homeOf, soon, test, type Phone } from './phone'

const MAY_BE_PAID = 'The payment may have gone through'

/** Opens the page and walks to the button; every request of the payment goes to `answer`. */
async function prepare(phone: Phone, payment: PaymentCase, answer: (route: Route) => unknown) {
  Object.assign(phone.answers, { verify: true }, payment.answers)
  const { page } = phone
  await payment.seed?.(phone)
  const path = new RegExp(`${payment.request.replace('*', '[^/]+')}$`)
  let sent = 0
  await page.route(
    ({ pathname }) => path.test(pathname),
    (route) => {
      if (route.request().method() === 'OPTIONS') return route.continue()
      sent++
      return answer(route)
    },
  )
  await phone.open(payment.set, homeOf(payment.set))
  await phone.navTo(payment.route, payment.query)
  return { page, count: () => sent, button: await payment.reach(phone) }
}

const payments = [...wallet, ...brix, ...redpacket, ...lottery, ...zurnswap, ...city, ...invitation]

for (const payment of payments) {
  test(`${payment.set}: ${payment.name}, booked as the network goes down, is not offered again`, async ({ phone }) => {
    const { page, count, button } = await prepare(phone, payment, async (route) => {
      await route.fetch()
      await page.context().setOffline(true)
      await route.abort()
    })
    await button.click()
    const notice = page.getByRole('dialog').filter({ hasText: MAY_BE_PAID })
    await expect(notice).toBeVisible()
    await expect(page.locator('.toast')).toBeHidden()
    await notice.getByRole('button', { name: 'Got it' }).click()
    if (payment.amount) await expect(payment.amount(phone)).toHaveValue('')
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await page.context().setOffline(false)
    expect(count()).toBe(1)
  })

  test(`${payment.set}: ${payment.name}, answered late, can't be sent twice`, async ({ phone }) => {
    let answer = () => {}
    const { page, count, button } = await prepare(phone, payment, async (route) => {
      const response = await route.fetch()
      await new Promise<void>((resolve) => (answer = resolve))
      await route.fulfill({ response })
    })
    await button.click()
    await soon(count).toBe(1)
    await phone.gesture()
    await phone.navTo(payment.route, payment.query)
    // The way to the button may end before it.
    page.setDefaultTimeout(2000)
    await payment
      .reach(phone)
      .then(
        (again) => again.click(),
        () => {},
      )
      .catch(() => {})
    answer()
    await expect(page.locator('.spinner:visible')).toHaveCount(0)
    expect(count()).toBe(1)
  })
}
