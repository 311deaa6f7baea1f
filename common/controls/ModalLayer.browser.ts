/*
 * Drives a real sheet in the browser to check two things that depend on real focus and tap
 * positions: where Tab leads, and what a quick second tap hits.
 */
import { expect, test } from '#tests/phone'

test.use({ isHasty: true })

test('the Tab key stays inside an open sheet', async ({ phone, page }) => {
  await phone.open('Tillbox', '/Recharge/2')
  await page.getByRole('button', { name: 'BNB Chain' }).click()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeFocused()
  for (const key of ['Shift+Tab', 'Tab']) {
    for (let presses = 0; presses < 12; presses++) {
      await page.keyboard.press(key)
      // The locator matches only elements within the sheet, so focus that has left it gives a
      // count of 0.
      await expect(sheet.locator(':focus')).toHaveCount(1)
    }
  }
})

test('the second half of a double tap does not close the sheet that the first half has opened', async ({
  phone,
  page,
}) => {
  await phone.open('Tillbox', '/Recharge/2')
  const opener = page.getByRole('button', { name: 'BNB Chain' })
  const { x, y } = await opener.boundingBox().then((box) => box!)
  const sheet = page.getByRole('dialog')
  await page.mouse.click(x + 20, y + 20)
  await expect(sheet).toBeVisible()
  await page.waitForTimeout(400)
  // Taps by position, because the open layer now covers the button and a locator's click would
  // wait for it to be uncovered.
  await page.mouse.click(x + 26, y + 16)
  await page.waitForTimeout(400)
  await expect(sheet).toBeVisible()
  await page.mouse.click(20, y + 20)
  await expect(sheet).toBeHidden()
})
