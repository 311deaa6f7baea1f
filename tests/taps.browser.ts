import { expect, test } from './phone'

test('a second tap never hits what the first one has brought under the finger, also on a slow phone', async ({
  phone,
  page,
}) => {
  await phone.open('Tillbox')
  await expect(page.getByText('Asset Distribution')).toBeVisible()
  await page.evaluate(() => {
    const button = (label: string, follow: () => void) => {
      const made = document.createElement('button')
      made.textContent = label
      made.style.cssText = 'position: fixed; z-index: 99; inset: 300px 20px auto; height: 60px'
      made.onclick = follow
      document.body.append(made)
      return made
    }
    const row = button('Order', () =>
      setTimeout(() => {
        row.remove()
        button('Confirm receipt', () => window.phoneShown.push('confirmed'))
      }, 700),
    )
  })
  const tap = () => page.mouse.click(180, 330)
  await tap()
  await expect(page.getByText('Confirm receipt')).toBeVisible()
  await tap()
  expect(await phone.hasShown('confirmed')).toBe(false)
  await page.waitForTimeout(700)
  await tap()
  expect(await phone.hasShown('confirmed')).toBe(true)
})
