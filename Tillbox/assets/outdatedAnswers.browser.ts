/*
 * Checks for three one-time actions that a page stops offering the action once the user has taken
 * it, even if the server's answer lags behind. Each entry of `offers` supplies the request, the
 * way to the page, the element that shows the offer and the taps that take it. The loop at the end
 * turns each entry into a test. The test stores an early answer to `read` and replays it to later
 * requests, so a reload after the action tells the page that the offer still stands.
 */
import type { APIResponse, Locator, Page } from '@playwright/test'
import { expect, soon, test, type Phone } from '#tests/phone'

/**
 * Something that the user can do only once. The page offers it because of the answer to the request `read`. After the
 * user has taken the offer, the test repeats that answer, which is then outdated.
 */
interface Offer {
  read: string
  open: (phone: Phone) => Promise<void>
  offered: (page: Page) => Locator
  take: (page: Page) => Promise<void>
}

const receipt = (page: Page) => page.getByRole('button', { name: "I've received the money" })
const activationFee = (page: Page) => page.getByRole('button', { name: 'Redeem Activation Fee' })

const offers: Record<string, Offer> = {
  'a confirmed receipt': {
    read: '**/remittance/record/detail',
    // `find` returns undefined if no record has `applyStatus` 1. Destructuring then throws, so the
    // test stops here and not later on a wrong page.
    async open(phone) {
      const { result } = await phone.askServer('/remittance/record', { pageNum: 1, pageSize: 100 })
      const { id } = result.list.find(({ applyStatus }: { applyStatus: number }) => applyStatus === 1)
      await phone.open('Tillbox', `/remittance/detail?id=${id}`)
    },
    offered: receipt,
    take: (page) => receipt(page).click(),
  },
  'a redeemed activation fee': {
    read: '**/gral/brix/active/redemption/can',
    async open(phone) {
      const { result } = await phone.askServer('/gral/brix/brixBillPage', { pageNum: 1, pageSize: 500 })
      const { id } = result.list.find(({ businessType }: { businessType: number }) => businessType === 4)
      await phone.open('Tillbox', `/bill/detail/1?id=${id}`)
    },
    offered: activationFee,
    async take(page) {
      await activationFee(page).click()
      await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
    },
  },
  'a claimed amount': {
    read: '**/withdraw/pledge/statistics',
    open: (phone) => phone.open('Tillbox', '/asset/release'),
    // Goes from the label to its parent, which also holds the number. The filter needs a digit
    // from 1 to 9, so "0" and "--" both count as no offer.
    offered: (page) => page.getByText('Amount to claim').locator('..').filter({ hasText: /[1-9]/ }),
    async take(page) {
      await page.getByRole('button', { name: 'Claim and withdraw' }).click()
      await page.getByRole('button', { name: 'Confirm withdrawal' }).click()
      await page.getByRole('button', { name: 'Got It' }).click()
    },
  },
}

for (const [name, { read, open, offered, take }] of Object.entries(offers)) {
  test(`${name} is not offered again by an outdated answer`, async ({ phone }) => {
    const { page } = phone
    let reads = 0
    let outdatedReply: APIResponse | undefined
    await page.route(read, async (route) => {
      // Only a request that finds no stored reply reaches the server. The reply dates from before
      // the offer was taken.
      outdatedReply ??= await route.fetch()
      await route.fulfill({ response: outdatedReply })
      // Counts after fulfilling, so a higher count means that the page has been given an answer.
      reads++
    })
    Object.assign(phone.answers, { checkGas: true, verify: true, withdrawal: true })
    await open(phone)
    await expect(offered(page)).toBeVisible()
    // The page may read more than once while it opens, so the test compares with this count and
    // not with a fixed number.
    const before = reads
    await take(page)
    // Without this wait, the last check could pass before the outdated answer has arrived.
    await soon(() => reads).toBeGreaterThan(before)
    // `toBeHidden` passes as soon as the offer is hidden. The pause gives the page time to render
    // the outdated answer, so an offer that comes back is noticed.
    await page.waitForTimeout(300)
    await expect(offered(page)).toBeHidden()
  })
}
