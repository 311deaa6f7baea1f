/*
 * Drives the home page through a server that first refuses and then answers, checking how amounts
 * look when missing, loaded and hidden.
 */
import { expect, test } from '#tests/phone'

test('amounts that failed to load show "--" instead of 0, and "Reload" loads them', async ({ phone }) => {
  const { page } = phone
  await phone.askServer('/__phone/world', { server: 'refusing' })
  await phone.open('Tillbox')
  await expect(page.getByText('$--')).toBeVisible()

  // The server has to answer normally before the click, since the click starts the new attempt.
  await phone.askServer('/__phone/world', { server: 'normal' })
  await page.getByRole('button', { name: 'Reload' }).click()
  await expect(page.locator('.big-amount')).toHaveText(/^\$\d+,\d+/)
  await expect(page.getByText(/^\d[\d.]*K? Brix$/)).toBeVisible()
  await expect(page.getByRole('button', { name: 'USDT' })).toContainText(/\$\d+,\d{3}/)

  // Amounts are visible at this point, so the click hides them, despite the button's name.
  await page.getByRole('button', { name: 'Show amounts' }).click()
  await expect(page.locator('.big-amount')).toHaveText('$***')
  await expect(page.getByRole('button', { name: 'USDT' })).toHaveText('USDT***$***')
  await expect(page.getByText('**** Brix')).toBeVisible()
})
