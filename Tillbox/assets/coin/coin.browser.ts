/*
 * Checks what the pages of a coin display when data is refused, empty, incomplete or still on its
 * way. `answerWith` replaces the reply of one endpoint inside the browser, and a test can call it
 * again to change that reply while the page stays open. Requests without a replacement go to the
 * usual server.
 */
import { flawsOf } from '#tests/flaws'
import { expect, test, type Phone } from '#tests/phone'

/**
 * Playwright asks the newest matching route first, so a later call for the same path overrides the
 * earlier one. The header lets the page read a reply from another origin.
 */
const answerWith = ({ page }: Phone, path: string, reply: object) =>
  page.route(`**${path}`, (route) => route.fulfill({ json: reply, headers: { 'access-control-allow-origin': '*' } }))

const refusal = { code: 1, message: 'Busy' }

test('a balance that fails to load shows "--", or the old balance if there is one', async ({ phone }) => {
  const { page } = phone
  const total = page.locator('.big-amount')
  async function filterBy(shown: string, name: string) {
    // `expanded: false` finds the closed filter button by its current text; the second click picks
    // the option.
    await page.getByRole('button', { name: shown, exact: true, expanded: false }).click()
    await page.getByRole('button', { name, exact: true }).click()
  }
  await answerWith(phone, '/user/coin/list', { code: 0, result: [{ coinType: 2, symbolName: null }] })
  await answerWith(phone, '/user/balance/list', refusal)
  await phone.open('Tillbox', '/asset/detail?coinType=2')
  await expect(total).toHaveText('--')

  await answerWith(phone, '/user/balance/list', { code: 0, result: [{ coinType: 2, total: '12.5' }] })
  // Changing the filter makes the page ask for the balance again, which brings in the new reply.
  await filterBy('All', 'Income')
  await expect(total).toHaveText('12.5')

  await answerWith(phone, '/user/coin/list', { code: 0, result: [{ coinType: 2, symbolName: 'usdt' }] })
  await answerWith(phone, '/user/balance/list', refusal)
  await filterBy('Income', 'Consume')
  // The symbol was null until now, so this heading proves that the new round of answers has
  // arrived. Only then does the old 12.5 show that the refusal didn't erase it.
  await expect(page.locator('h1')).toHaveText('My USDT')
  await expect(total).toHaveText('12.5')
})

test('the worth of Brix shows "--" if the price is missing', async ({ phone }) => {
  await answerWith(phone, '/coin/price', refusal)
  await phone.open('Tillbox', '/token/BRIX')
  // Waits for a digit first, so the dashes below are due to the price and not to a balance that is
  // still loading.
  await expect(phone.page.locator('.big-amount')).toHaveText(/\d/)
  await expect(phone.page.getByText('≈$--')).toBeVisible()
})

test('a bill shows all digits of its amount, and an empty answer shows no bill', async ({ phone }) => {
  const { page } = phone
  const bill = { amount: '12345.60', operationType: 1, businessType: 61, associationId: null }
  await answerWith(phone, '/bill/detail/7', { code: 0, result: bill })
  await phone.open('Tillbox', '/bill/detail/1?id=7')
  await expect(page.locator('.big-amount')).toHaveText('+ 12,345.60 BRIX')
  expect(await flawsOf(page)).toEqual([])

  // A successful reply without any fields must count as no bill.
  await answerWith(phone, '/bill/detail/7', { code: 0, result: {} })
  await phone.open('Tillbox', '/bill/detail/1?id=7')
  await expect(page.getByText('No data available')).toBeVisible()
})

test('titles make sense while the coin is still loading', async ({ phone }) => {
  const { page } = phone
  // Leaves these requests pending. For chains only coin 3 is affected, and USDT gets its title
  // even without the list of coins.
  await page.route(/\/user\/(coin\/list|wallet\/recharge\/chain\/3)$/, () => {})
  for (const [route, title] of [
    ['/withdraw/3', 'Withdrawal'],
    ['/Recharge/3', 'Recharge'],
    ['/asset/detail?coinType=3', 'In-site Asset'],
    ['/withdraw/2', 'USDT Withdrawal'],
  ]) {
    await phone.open('Tillbox', route)
    await expect(page.locator('h1')).toHaveText(title)
  }
  // Refers to the last route of the loop, which is still open.
  await expect(page.getByRole('button', { name: '--, Switch node' })).toBeVisible()
})
