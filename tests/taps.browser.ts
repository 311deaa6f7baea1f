/*
 * Checks how pages treat taps in quick succession. The first test puts its own buttons on the page
 * and sends clicks at chosen times, while the other two click real buttons through the mouse. They
 * judge the outcome by which taps arrive, which requests go out and how often the page asks to be
 * closed.
 */
import { expect, soon, test } from './phone'

test.use({ isHasty: true })

test('a double tap doesn’t reach a button that its first half has brought up', async ({ phone, page }) => {
  await phone.open('Tillbox')
  await expect(page.getByText('Asset Distribution')).toBeVisible()
  /**
   * Taps a button several times. `times` are counted from its appearance, in milliseconds. Returns the times of the taps that
   * the button has received.
   */
  const receivedTaps = (isFinal: boolean, times: number[]) =>
    page.evaluate(
      async ([final, times]) => {
        const taps: number[] = []
        const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
        const button = (label: string, follow: () => void) => {
          const made = document.createElement('button')
          made.textContent = label
          made.style.cssText = 'position: fixed; z-index: 99; inset: 300px 20px auto; height: 60px'
          made.toggleAttribute('data-final', final)
          made.onclick = follow
          document.body.append(made)
          return made
        }
        // Both buttons cover the point (180, 330), and each tap goes to whatever lies there at
        // that moment, like a finger that doesn't move.
        const tap = () =>
          document
            .elementFromPoint(180, 330)
            ?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX: 180, clientY: 330 }))

        const first = button('Order', () => {})
        tap()
        await pause(300)
        first.remove()
        // Time counts from the second button's appearance. For `[100, 400]` the loop pauses 100
        // and then 300 milliseconds.
        let now = 0
        const second = button('Confirm receipt', () => taps.push(now))
        for (const time of times) {
          await pause(time - now)
          now = time
          tap()
        }
        second.remove()
        return taps
      },
      [isFinal, times] as const,
    )
  // The tap at 100 is swallowed and the one at 400 arrives.
  expect(await receivedTaps(false, [100, 400])).toEqual([400])
  // Buttons for actions that can't be undone ignore taps for longer.
  expect(await receivedTaps(true, [350, 900])).toEqual([900])
})

test('double taps start no draw that the user has not confirmed', async ({ phone, page }) => {
  const draws = () => phone.requests.filter((request) => request.url().includes('/raffle/draw/'))
  await phone.open('lottery')
  await phone.navTo('/envelope')
  // The second click comes 600 milliseconds later and 6 pixels off, so it can hit what the first
  // has opened.
  const tapTwice = async ({ x, y }: { x: number; y: number }) => {
    await page.mouse.click(x + 20, y + 20)
    await page.waitForTimeout(600)
    await page.mouse.click(x + 26, y + 14)
  }
  const question = page.getByRole('dialog', { name: '100x Draw' })
  await tapTwice((await page.getByRole('button', { name: '100x Draw' }).boundingBox())!)
  await expect(question).toBeVisible()
  await page.waitForTimeout(1000)
  await tapTwice((await question.getByRole('button', { name: 'Draw Later' }).boundingBox())!)
  await expect(question).toBeHidden()
  // Leaves time for a late draw request, which an immediate check would miss.
  await page.waitForTimeout(300)
  expect(draws()).toEqual([])
})

test('each tap on the back button goes back one page', async ({ phone, page }) => {
  await phone.open('Tillbox')
  await phone.navTo('/brixDetails')
  await phone.navTo('/withdraw/record/1')
  await phone.navTo('/remittance/record')
  const { x, y } = (await phone.backButton.boundingBox())!
  // Three pages lie on top of the home page: three taps go back, the fourth closes.
  for (let tap = 0; tap < 4; tap++) {
    await page.mouse.click(x + 10, y + 10)
    await page.waitForTimeout(120)
  }
  await soon(() => phone.count('closeH5PageOnApp')).toBe(1)
})
