/*
 * Tests the list of quota changes and the page of a single change. The first test delays the
 * answer for a tab that the user has left and checks that its rows stay out of the list, then
 * follows a record to its withdrawal. The second follows a record to its stake and counts the
 * pages on the stack, which tells a step back from a newly opened page.
 */
import { expect, soon, test } from '#tests/phone'

test('the quota page shows only records of the tab that was chosen last', async ({ phone }) => {
  const { page } = phone
  // A placeholder until the Promise constructor, which runs its callback at once, stores the real
  // `resolve` here.
  let answerGained = () => {}
  const pause = new Promise<void>((resolve) => (answerGained = resolve))
  await page.route('**/free/withdraw/quota/page', async (route) => {
    // Holds back only the gained records. The request for the used ones passes straight through
    // and so overtakes them.
    if (route.request().postDataJSON().operationType === 1) await pause
    await route.continue()
  })
  await phone.open('Tillbox', '/withdraw/quota')
  await expect(page.getByText(/^\d,\d{3}(\.\d+)? USDT$/).first()).toBeVisible()
  await page.getByRole('tab', { name: 'Used' }).click()
  const rows = page.locator('main').getByRole('button', { name: /2\d{3}\.\d\d\.\d\d/ })
  await expect(rows.first()).toBeVisible()
  // Listening has to start before the answer is released, or the response could arrive unnoticed
  // and the wait would time out.
  const late = page.waitForResponse((response) => response.request().postData()?.includes('"operationType":1') ?? false)
  answerGained()
  await late
  await expect(rows.filter({ hasText: '+' })).toHaveCount(0)

  await rows.first().click()
  await expect(page.getByText('Order details')).toBeVisible()
  expect(phone.route().path).toBe('/withdraw/quotaDetail/2')
  await page.getByRole('button', { name: 'View details' }).click()
  await expect(page.getByText('Receiving address')).toBeVisible()
  expect(phone.route().path).toBe('/withdraw/detail/2')
})

test('a record of a stake opens that stake, and goes back if the user came from there', async ({ phone }) => {
  const { result } = await phone.askServer('/free/withdraw/quota/page', {
    pageNum: 1,
    pageSize: 100,
    coinType: 1,
    operationType: 1,
  })
  const { id, associationId } = result.list.find(({ billType }: { billType: number }) => billType === 5)
  const link = phone.page.getByRole('button', { name: 'View details' })

  await phone.open('Tillbox', '/pledge/detail?id=5003')
  await phone.navTo('/withdraw/quotaDetail/1', { id })
  await link.click()
  await phone.expectRoute('/pledge/detail', { id: associationId })
  // The previous page shows stake 5003, not the record's stake, so the link adds a page: stake
  // 5003, the record, the record's stake.
  expect((await phone.mainState()).pageStack).toHaveLength(3)
  await phone.navTo('/withdraw/quotaDetail/1', { id })
  await link.click()
  await phone.expectRoute('/pledge/detail', { id: associationId })
  // Now the previous page is the stake itself. The record makes the stack 4 pages long, and going
  // back makes it 3 again. Opening the stake anew would make it 5.
  await soon(async () => (await phone.mainState()).pageStack.length).toBe(3)
})
