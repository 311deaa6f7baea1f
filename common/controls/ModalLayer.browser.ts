import { expect, test } from '#tests/phone'

test('Tab goes round inside an open sheet', async ({ phone, page }) => {
  await phone.open('Tillbox', '/Recharge/2')
  await page.getByRole('button', { name: 'BNB Chain' }).click()
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeFocused()
  for (const key of ['Shift+Tab', 'Tab']) {
    for (let presses = 0; presses < 12; presses++) {
      await page.keyboard.press(key)
      await expect(sheet.locator(':focus')).toHaveCount(1)
    }
  }
})
