/*
 * Takes one open page through three failures to load code: a blocked request at the start, a lost
 * connection and a missing file. Each block is lifted before the next step, which continues from
 * the state that the last one left.
 */
import { expect, test } from '#tests/phone'

test('offers to go back or reload if the code of a page can’t be loaded', async ({ phone, page, context }) => {
  await page.route('**/assets/assets-home-*', (route) => route.abort())
  await phone.open('Tillbox')
  const reload = page.getByRole('button', { name: 'Reload' })
  await expect(reload).toBeVisible()
  await phone.backButton.click()
  await expect.poll(() => phone.count('closeH5PageOnApp')).toBe(1)

  await page.unroute('**/assets/assets-home-*')
  await reload.click()
  await expect(page.getByText('Asset Distribution')).toBeVisible()

  const withdraw = page.getByRole('button', { name: 'Withdraw' })
  await context.setOffline(true)
  await withdraw.click()
  await expect(page.getByText('Network error, please try again later')).toBeVisible()
  await context.setOffline(false)

  // An update has removed the file.
  await page.route('**/assets/assets-coinPick-*', (route) => route.fulfill({ status: 404 }))
  await withdraw.click()
  await expect(page.getByText('the page has to load again')).toBeVisible()
  await page.unroute('**/assets/assets-coinPick-*')
  // Waiting starts before the click, as a load event that fires earlier would be missed. The next
  // click needs the reloaded page.
  await Promise.all([page.waitForEvent('load'), reload.click()])
  await withdraw.click()
  await phone.expectRoute('/pageCheckotCoin', { name: 'withDraw' })
  phone.problems.length = 0
})
