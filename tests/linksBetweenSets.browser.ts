/*
 * Follows a link in one page set and expects a second frame with the target page set, which is
 * then closed again. `open` loads the first set with its page arguments in the address, and
 * `expectThereAndBack` checks and closes the second. The bill tests first ask the server for a
 * suitable bill, so that request and the page must use the same session.
 */
import { expect, test, type Page } from '@playwright/test'

/**
 * Tests links from one page set to another. They run on the simulated phone, where all page sets show the data of one
 * server.
 */
test.use({ viewport: { width: 1280, height: 1000 } })

const newSession = () => Math.random().toString(36).slice(2)
const frames = (page: Page) => page.locator('iframe[data-page]')

/**
 * Returns the content of the first frame. A page set that opens later is the second frame, so the
 * result keeps pointing to the first one.
 */
async function open(page: Page, set: string, args: object, session = newSession()) {
  await page.goto(`/?${new URLSearchParams({ pages: 'built', set, session, args: JSON.stringify(args) })}`)
  return frames(page).first().contentFrame()
}

/** Expects that another page set has opened on top of the first one and shows a record. Then closes that page set. */
async function expectThereAndBack(page: Page, set: string) {
  await expect(frames(page).nth(1)).toHaveAttribute('src', new RegExp(`/${set}/`))
  const over = frames(page).nth(1).contentFrame()
  await expect(over.locator('.page-header')).toBeVisible()
  // The placeholders must be gone before the next check. While the page still loads, it shows no
  // error or empty state either, and that check would pass too early.
  await expect(over.locator('.skeleton-bar:visible, .loading-notice')).toHaveCount(0)
  await expect(over.locator('.failed-state, .toast, main > .empty-state, .content > .empty-state')).toHaveCount(0)
  await over.locator('.page-header').getByRole('button').first().click()
  await expect(frames(page)).toHaveCount(1)
}

/**
 * The index is the coin type. No row below uses 0, so its entry is just a filler.
 */
const BILL_PAGES = ['', '/gral/brix/brixBillPage', '/user/wallet/bill/page']

for (const [cause, coinType, businessTypes, set] of [
  ['an envelope', 1, [9, 11, 12, 13, 14, 15, 16, 17, 18, 19], 'redpacket'],
  ['a lucky box', 1, [36, 37, 38, 39, 43, 44], 'redpacket'],
  ['an order', 1, [22, 23, 24, 25, 26, 27], 'zurnswap'],
  ['a boost', 2, [50], 'lottery'],
  ['a prize', 1, [52], 'lottery'],
] as const) {
  test(`the bill of ${cause} links to its record`, async ({ page }) => {
    const session = newSession()
    const reply = await page.request.post(`/api${BILL_PAGES[coinType]}`, {
      headers: { authtoken: `session-10086421-${session}` },
      data: { pageNum: 1, pageSize: 1, businessTypes },
    })
    // The server must have at least one bill of these types. With an empty list, `bill.id` throws
    // and the test fails before it opens a page.
    const [bill] = (await reply.json()).result.list
    const wallet = await open(page, 'Tillbox', { goBIllDetailCoinType: coinType, goBillDetailId: bill.id }, session)
    await wallet.getByRole('button', { name: 'View details' }).click()
    await expectThereAndBack(page, set)
  })
}

test('a balance links to the deposit page', async ({ page }) => {
  const earning = await open(page, 'invitation', { goJoinPage: 1 })
  await earning
    .locator('.detail-row', { hasText: /Available/i })
    .getByRole('button')
    .click()
  await expectThereAndBack(page, 'Tillbox')
})

test('the earn page links to fixed-term earning', async ({ page }) => {
  const landing = await open(page, 'Tillbox', { route: '/finance' })
  await landing.locator('.card', { hasText: 'USDT' }).getByRole('button').last().click()
  await expectThereAndBack(page, 'invitation')
})
