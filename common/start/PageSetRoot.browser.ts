import { expect, test } from '#tests/phone'

test('a page whose code can’t be loaded leaves a way out and a way on', async ({ phone, page }) => {
  await page.route('**/assets/assets-home-*', (route) => route.abort())
  await phone.open('Tillbox')
  const reload = page.getByRole('button', { name: 'Reload' })
  await expect(reload).toBeVisible()
  await phone.backButton.click()
  await expect.poll(() => phone.count('closeH5PageOnApp')).toBe(1)

  await page.unroute('**/assets/assets-home-*')
  await reload.click()
  await expect(page.getByText('Asset Distribution')).toBeVisible()

  await page.route('**/assets/assets-coinPick-*', (route) => route.abort())
  await page.getByRole('button', { name: 'Withdraw' }).click()
  await expect(page.getByText('Network error, please try again later')).toBeVisible()
  phone.problems.length = 0
})
