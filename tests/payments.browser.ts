import type { Locator, Route } from '@playwright/test'
import { simulateBusyDay } from './busyDay'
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

/** Runs in the page. Taps a button as if the button had only just appeared. */
async function tapTooEarly(button: Element) {
  button.replaceWith(button)
  await Promise.resolve()
  const tap = new MouseEvent('click', { bubbles: true, detail: 1 })
  Object.defineProperty(tap, 'timeStamp', { value: performance.now() })
  button.dispatchEvent(tap)
}

/**
 * Goes to the pay button and returns it. If the host doesn't confirm the payment, also taps the button too early, which
 * must not count.
 */
async function reach(phone: Phone, payment: PaymentCase) {
  const button = await payment.reach(phone)
  if (payment.unconfirmed) await button.evaluate(tapTooEarly)
  return button
}

/**
 * Opens the page and goes to the pay button. `answer` handles the payment's requests. Returns the number of these requests
 * as `count`.
 */
async function prepare(phone: Phone, payment: PaymentCase, answer: (route: Route) => unknown, isBusyDay = false) {
  const verify = isBusyDay ? () => phone.coverPage(1000).then(() => true) : true
  Object.assign(phone.answers, { verify }, payment.answers)
  const { page } = phone
  await payment.seed?.(phone)
  if (isBusyDay) await simulateBusyDay(phone)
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
  const button = await reach(phone, payment)
  expect(sent).toBe(0)
  // Pretend that the page has been open for 40 seconds.
  if (isBusyDay)
    await page.evaluate(
      () =>
        (Date.now = (
          (now) => () =>
            now() + 40_000
        )(Date.now.bind(Date))),
    )
  return { page, count: () => sent, button }
}

const payments = [...wallet, ...brix, ...redpacket, ...lottery, ...zurnswap, ...city, ...invitation]

const STRANGER = 'stranger'
/** Changes local storage as if another page set had started meanwhile, for another account and chat. */
const rewriteStorage = (phone: Phone) =>
  phone.page.evaluate((value) => {
    const keys = [
      'toUid',
      'toAddress',
      'msgType',
      'cityId',
      'conferenceId',
      'groupId',
      'memberCount',
      'meUid',
      'address',
    ]
    for (const key of keys) localStorage.setItem(key, value)
  }, STRANGER)

/**
 * Taps the pay button, and changes the amount while the host asks for confirmation. Resolves to false if the page doesn't
 * let the user change the amount.
 */
async function payAndCorrect(phone: Phone, button: Locator, field: Locator) {
  let agree = () => {}
  const { verify } = phone.answers
  phone.answers.verify = () => new Promise((resolve) => (agree = () => resolve(true)))
  await button.click()
  await soon(() => phone.count('verify')).toBe(1)
  const amount = await field.inputValue()
  if (await field.isEditable()) await field.fill(`${amount}1`)
  agree()
  phone.answers.verify = verify
  if ((await field.inputValue()) === amount) return false
  await expect(phone.page.locator('.spinner:visible')).toHaveCount(0)
  await field.fill(amount)
  return true
}

for (const payment of payments) {
  // This test also checks that one tap and one confirmation are enough, even on a busy day.
  test(`${payment.set}: ${payment.name}, booked but answered with a server error, is not offered again`, async ({
    phone,
  }) => {
    const bookAndFail = async (route: Route) => {
      const sent = [route.request().postData(), route.request().url(), ...Object.values(route.request().headers())]
      expect(sent.filter((one) => one?.includes(STRANGER))).toEqual([])
      await route.fetch()
      await route.fulfill({ status: 500, json: { code: 500, message: 'Busy' } })
    }
    const { page, count, button } = await prepare(phone, payment, bookAndFail, true)
    await rewriteStorage(phone)
    const field = payment.amount?.(phone)
    const isReachable = field && (await button.evaluate((element) => !element.closest('.modal-layer')))
    const isCorrected = isReachable && (await payAndCorrect(phone, button, field))
    if (isCorrected) expect(count()).toBe(0)
    if (isCorrected || !isReachable) await button.click()
    const notice = page.getByRole('dialog').filter({ hasText: MAY_BE_PAID })
    await expect(notice).toBeVisible()
    await expect(page.locator('.toast')).toBeHidden()
    await notice.getByRole('button', { name: 'Got it' }).click()
    if (field) await expect(field).toHaveValue('')
    await expect(page.getByRole('dialog')).toHaveCount(0)
    expect(count()).toBe(1)
  })

  test(`${payment.set}: ${payment.name} can't be sent twice when its reply is lost with the network`, async ({
    phone,
  }) => {
    let answer = () => {}
    const answering = new Promise<void>((resolve) => (answer = resolve))
    const { page, count, button } = await prepare(phone, payment, async (route) => {
      await route.fetch()
      await answering
      await page.context().setOffline(true)
      await route.abort()
    })
    await button.click()
    await soon(count).toBe(1)
    await phone.gesture()
    await phone.navTo(payment.route, payment.query)
    // The button may be missing, because the page no longer has to offer the payment. So don't wait long for it.
    page.setDefaultTimeout(2000)
    await reach(phone, payment)
      .then(
        (again) => again.click(),
        () => {},
      )
      .catch(() => {})
    answer()
    await expect(page.getByRole('dialog').filter({ hasText: MAY_BE_PAID })).toBeVisible()
    await page.context().setOffline(false)
    expect(count()).toBe(1)
  })
}

test('pays if the web view wrongly reports no network, but not if there really is none', async ({ phone }) => {
  const { page } = phone
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false }))
  await phone.open('Tillbox')
  await expect(page.getByText('Asset Distribution')).toBeVisible()

  const { count, button } = await prepare(phone, wallet[0], (route) => route.abort())
  await page.context().setOffline(true)
  await button.click()
  await expect(page.getByText('Network error')).toBeVisible()
  await page.context().setOffline(false)
  expect([phone.count('verify'), count()]).toEqual([0, 0])
  await button.click()
  await soon(count).toBe(1)
})
