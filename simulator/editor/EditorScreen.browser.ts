/*
 * Drives the simulated editor in a browser, from a toolbar button to the page in the iframe and
 * back to the state that this page reports.
 */
import { expect, test } from '@playwright/test'

test('the Bold button formats the text, and is highlighted once the page reports bold text', async ({ page }) => {
  // Collects from before the page loads, so that the final check covers errors during startup,
  // too.
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(error.message))
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text())
  })

  await page.goto('/?set=Editor')
  const text = page.frameLocator('iframe[title="Editor page"]').locator('#editor')
  await text.click()
  await page.keyboard.type('Hello ')
  const bold = page.getByRole('button', { name: 'Bold' })
  await bold.click()
  await page.keyboard.type('world')

  await expect(bold).toHaveClass(/lit/)
  await page.getByText('Reported state').click()
  await expect(page.getByText('re-state://bold,justifyLeft')).toBeVisible()
  await expect(text).toHaveText('Hello world')
  await expect(text.locator('b')).toHaveText('world')
  expect(errors).toEqual([])
})
