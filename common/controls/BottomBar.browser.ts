/*
 * Opens two pages with an amount field, shrinks the viewport as an on-screen keyboard would, and
 * checks that nothing covers the field, both at rest and after each typed key.
 */
import { homeOf, soon, test, type PageSet } from '#tests/phone'

test.use({ viewport: { width: 360, height: 800 } })

const fields: [set: PageSet, path: string, name: string][] = [
  ['Tillbox', '/withdraw/2', 'Withdrawal amount'],
  ['redpacket', '/luckyBox/send', 'Payment required each'],
]

for (const [set, path, name] of fields) {
  test(`${set}${path}: the field ${name} stays visible above the keyboard and the bar`, async ({ phone, page }) => {
    await phone.open(set, homeOf(set))
    await phone.navTo(path)
    const field = page.getByRole('textbox', { name }).last()
    const isInSight = () =>
      field.evaluate((input) => {
        // Probes 8 pixels below the top edge and 4 above the bottom one. If a bar covers either
        // point, or it lies outside the viewport, `elementFromPoint` doesn't return the input.
        const { left, width, top, bottom } = input.getBoundingClientRect()
        return [top + 8, bottom - 4].every((y) => document.elementFromPoint(left + width / 2, y) === input)
      })
    for (const height of [300, 510]) {
      // Each pass starts from the full height and an empty field.
      await page.setViewportSize({ width: 360, height: 800 })
      await field.fill('')
      await page.setViewportSize({ width: 360, height })
      await soon(isInSight).toBe(true)
      for (const key of '12.5') {
        await page.keyboard.type(key)
        await soon(isInSight).toBe(true)
      }
    }
  })
}
