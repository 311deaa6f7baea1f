/*
 * Sends real click events to mounted payment pages and checks whether `send` gets called. A fake
 * clock supplies the times: `openPageAt` sets when a button arrives, `tap` when it is hit. The
 * last tap and the arrival times live in `haste.ts` and outlast a test, so the cases are kept
 * apart by time or place.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { computed, h } from 'vue'
import { controlTexts } from '../i18n/controlTexts'
import { askUser, question } from '../notices/askUser'
import QuestionDialog from '../notices/QuestionDialog.vue'
import { shellKey } from '../shell'
import { noteLayer, watchTaps } from './haste'
import { usePayment, type PaymentSteps } from './usePayment'

vi.mock('vant/es/popup/style', () => ({}))
watchTaps()

let now = 0
vi.spyOn(performance, 'now').mockImplementation(() => now)

async function tap(target: Element, at: number, x = 100, timeStamp = at) {
  now = at
  const event = new MouseEvent('click', { bubbles: true, detail: 1, clientX: x, clientY: 500 })
  Object.defineProperty(event, 'timeStamp', { value: timeStamp })
  target.dispatchEvent(event)
  await flushPromises()
}

/** Opens a page at the given time. It has the button of a payment. */
async function openPageAt(time: number, steps: Partial<PaymentSteps<[], undefined, unknown>> = {}) {
  now = time
  const send = vi.fn(async () => {})
  const setup = () => {
    const { run } = usePayment({ name: 'draw', send, empty: null, ...steps })
    return () => [h('button', { onClick: () => run() }, 'Draw'), h(QuestionDialog)]
  }
  const page = mount(
    { setup },
    { global: { provide: { [shellKey]: { texts: computed(() => controlTexts('en')) } } }, attachTo: document.body },
  )
  // The observer reports insertions in a microtask. Wait for it while the clock still shows
  // `time`, which becomes the button's arrival time.
  await flushPromises()
  return { send, button: page.get('button').element, page }
}
afterEach(() => document.body.replaceChildren())

// The button arrives 20 ms after a tap at x = 100. In the first row it is hit 10 px away within
// 1200 ms: a double tap. In the second it is 780 ms old, in the third 1030 ms; the limit is 1000.
it.each([
  ['a double tap counts only if the host asks for confirmation', 1100, 110, 0, 0, 1],
  ['a tap elsewhere within a second counts for claims, but not for payments', 800, 200, 0, 1, 1],
  ['a tap after a second counts for payments, too', 1050, 200, 1, 1, 1],
])('%s', async (_what, time, x, paid, claimed, confirmed) => {
  let start = 0
  for (const [steps, sent] of [
    [{}, paid],
    [{ isClaim: true }, claimed],
    [{ confirm: () => true }, confirmed],
  ] as const) {
    start += 10_000
    const { send, button, page } = await openPageAt(start - 5000)
    await tap(document.body, start)
    const next = await openPageAt(start + 20, steps)
    await tap(next.button, start + time, x)
    expect(next.send).toHaveBeenCalledTimes(sent)
    // A button that has been visible for some time reacts at once.
    await tap(button, start + time + 30, 300)
    expect(send).toHaveBeenCalledOnce()
    page.unmount()
    next.page.unmount()
  }
})

it('ignores a hasty yes to the last question before a payment', async () => {
  const guards = [({ wait }: { wait: (call: Promise<boolean>) => Promise<boolean> }) => wait(askUser(asked))]
  const asked = { message: '100 draws?', no: 'Later', yes: 'Draw' }
  const { send, button } = await openPageAt(100_000, { guards })
  await tap(button, 100_500)
  const yes = () => [...document.querySelectorAll('.app-button')].pop()!
  now = 100_520
  await vi.waitUntil(() => question.value?.answer && yes())
  noteLayer(document.querySelector('.modal-layer'))
  // The dialog is 880 ms old, so this yes is refused. At 1080 ms it counts: no layer has changed
  // since the refused tap, so it is no double tap either.
  await tap(yes(), 101_400, 300)
  expect(document.querySelector('.toast')?.textContent).toBe(controlTexts('en').onlyNow)
  expect([send.mock.calls.length, Boolean(question.value?.answer)]).toEqual([0, true])
  await tap(yes(), 101_600, 300)
  expect([send.mock.calls.length, Boolean(question.value?.answer)]).toEqual([1, false])
})

it('ignores the second half of a double tap whose first half has closed a sheet', async () => {
  const { send, button } = await openPageAt(200_000)
  await tap(document.body, 205_000)
  now = 205_010
  noteLayer()
  // A double tap, though the button is old: 10 px and 700 ms from the first tap, with a layer
  // change in between. It doesn't replace the stored tap, so the next one is measured from x =
  // 100, too, and is 60 px away.
  await tap(button, 205_700, 90)
  expect(send).not.toHaveBeenCalled()
  await tap(button, 205_800, 160)
  expect(send).toHaveBeenCalledOnce()
})

it('does not count the time behind a screen of the host as reading time', async () => {
  const { send, button } = await openPageAt(300_000)
  now = 320_000
  // Gives the document a new arrival time, which buttons inherit through their ancestors.
  document.dispatchEvent(new Event('visibilitychange'))
  await tap(button, 320_300)
  expect(send).not.toHaveBeenCalled()
  await tap(button, 321_100)
  expect(send).toHaveBeenCalledOnce()
})

// Taken at face value, 0 and 390,000 would lie before the button's arrival and make both taps
// hasty, while the largest stamp would let the first tap through.
it.each([0, 390_000, 1_700_000_000_000])('uses the current time if the time stamp of a tap is %i', async (stamp) => {
  const { send, button } = await openPageAt(400_000)
  await tap(button, 400_500, 100, stamp)
  expect(send).not.toHaveBeenCalled()
  await tap(button, 402_000, 300, stamp)
  expect(send).toHaveBeenCalledOnce()
})
