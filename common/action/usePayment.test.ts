/*
 * Runs payments on a mounted page that has a real balance record, a real list and a fake sheet,
 * and checks what the user is left with. A test usually opens a page, calls `pay` to get as far as
 * the request, changes `balance`, settles `reply` by hand and flushes before it compares the
 * page's state and the open notice. `reply`, `balance`, `openLayers` and `question` are shared by
 * the tests, so whatever one test leaves behind can reach the next.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { computed, h, KeepAlive, ref } from 'vue'
import { usePagedList } from '../list/usePagedList'
import { useRecord } from '../composables/useRecord'
import { noteCall } from '../host/calls'
import type { HandlerName } from '../host/handlers'
import { controlTexts } from '../i18n/controlTexts'
import { announceLeaving } from '../navigation/leaving'
import { question } from '../notices/askUser'
import { RequestFailure, SESSION_EXPIRED } from '../server/failure'
import { shellKey } from '../shell'
import type { Attempt } from './attempt'
import { openLayers } from './layers'
import { byWallet } from './outcomes'
import { followPayments, notePayment, noteReturns } from './payments'
import { usePayment } from './usePayment'

const texts = controlTexts('en')
/**
 * Belongs to the latest call of `send`. A second call replaces it, after which the earlier request
 * can't be settled any more.
 */
let reply: { resolve(value: unknown): void; reject(error: unknown): void }
/**
 * Read whenever a balance or list loads. Tests change it while a request is in flight, so a 95 on
 * the page proves a reload and a 100 proves that there was none.
 */
let balance = 100
const send = vi.fn(() => new Promise((resolve, reject) => (reply = { resolve, reject })))
const done = vi.fn()

beforeEach(() => {
  vi.clearAllMocks()
  // Answers a notice that the previous test left open. Many tests take an undefined `answer` to
  // mean that no notice is showing.
  question.value?.answer?.(true)
  balance = 100
})

type Steps = Partial<Parameters<typeof usePayment<[], string, unknown>>[0]>

/** A page with an amount field, a balance, a list of orders, and a sheet in which the payment is started. */
function openPage(steps: Steps = {}) {
  const sheet = { shown: ref(true), held: ref(false) }
  const amount = ref('5')
  const setUp = () => {
    const funds = useRecord(async () => balance)
    const orders = usePagedList({ load: async () => [balance] })
    void funds.reload()
    void orders.reload()
    followPayments(funds, orders)
    // `steps` is spread last, so a test can replace a default step, or remove it as `take:
    // undefined` does.
    return {
      funds,
      orders,
      ...usePayment({
        name: 'envelope',
        // An empty field becomes `undefined`, which means that there is nothing to order.
        take: () => amount.value || undefined,
        send,
        empty: () => (amount.value = ''),
        done,
        ...steps,
      }),
    }
  }
  // Assigned inside `setup`, which `mount` runs synchronously, so it is filled by the time
  // `openPage` returns.
  let made!: ReturnType<typeof setUp>
  const page = mount(
    { setup: () => ((made = setUp()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } },
  )
  // Changes the array in place because `useAction` reads this same array. An attempt belongs to
  // the last layer in it, and sheets of earlier pages must not remain there.
  openLayers.splice(0, openLayers.length, sheet)
  return { ...made, sheet, amount, page }
}
type PaymentPage = ReturnType<typeof openPage>

/**
 * The first flush lets the initial loads finish with the old balance. `run` is not awaited, since
 * it ends only after the test has settled `reply`; the second flush takes it as far as `send`.
 */
async function pay(page: PaymentPage) {
  await flushPromises()
  void page.run()
  await flushPromises()
}

/** Closes the sheet, and opens it again for another amount. */
function startNewOrder({ sheet, amount }: PaymentPage) {
  sheet.shown.value = false
  amount.value = '70'
  sheet.shown.value = true
}

/**
 * Gives sheet open, amount, balance and order rows, in this order. The rows hold the balance at
 * loading time, so a complete reload after a success reads `[false, '', 95, [95]]`.
 */
const stateOf = ({ sheet, amount, funds, orders }: PaymentPage) => [
  sheet.shown.value,
  amount.value,
  funds.record.value,
  orders.rows.value,
]

it('closes the sheet, clears the amount and reloads balance and orders after a success', async () => {
  const page = openPage()
  await pay(page)
  balance = 95
  reply.resolve('id')
  await flushPromises()
  expect(stateOf(page)).toEqual([false, '', 95, [95]])
  expect([done.mock.calls.length, question.value?.answer]).toEqual([1, undefined])
})

it('without a reply, says on any page that the payment may have gone through, and clears the old balance', async () => {
  for (const leave of [() => {}, () => announceLeaving()]) {
    const page = openPage()
    await pay(page)
    leave()
    // `toEqual` treats NaN as equal to itself, so the comparison passes only if the 100 from
    // before the payment is gone from both the balance and the list.
    balance = NaN
    reply.reject(new RequestFailure('Network Error'))
    await flushPromises()
    expect(stateOf(page)).toEqual([false, '', NaN, [NaN]])
    expect([question.value?.message, done.mock.calls.length]).toEqual([texts.mayBePaid, 0])
    announceLeaving()
    expect(question.value?.answer).toBeDefined()
    // Answering the notice calls `notePayment` once more. This second reload brings the 95, in
    // case the payment took effect only after the first one.
    balance = 95
    question.value?.answer?.(true)
    await flushPromises()
    expect(page.funds.record.value).toBe(95)
  }
})

it.each([
  ['succeeds', () => reply.resolve('id'), texts.earlierPaid],
  ['gets no reply', () => reply.reject(new RequestFailure('Network Error')), texts.mayBePaid],
])('leaves a newer order untouched when an earlier one %s', async (_how, end, message) => {
  // Without `take` there is no order whose change could reveal the newer one, yet the reopened
  // sheet and the 70 must survive here too.
  for (const steps of [{}, { take: undefined }]) {
    balance = 100
    const page = openPage(steps)
    await pay(page)
    startNewOrder(page)
    balance = 95
    end()
    await flushPromises()
    // The entries stay, but balance and orders still go to 95: `settle` notes the payment whether
    // or not the attempt is the last.
    expect(stateOf(page)).toEqual([true, '70', 95, [95]])
    expect([question.value?.message, done.mock.calls.length]).toEqual([message, 0])
    question.value?.answer?.(true)
  }
})

it('keeps what the user has typed on the page since the sheet was closed', async () => {
  // The order is the same text throughout, so it can't show that the user has typed something new.
  // The change from 5 to 70 is visible only in the page's input.
  const page = openPage({ take: () => 'the sheet’s own' })
  await pay(page)
  document.body.innerHTML = '<div id="app"><input value="5" /></div>'
  page.sheet.shown.value = false
  page.amount.value = document.querySelector('input')!.value = '70'
  reply.resolve('id')
  await flushPromises()
  expect([page.amount.value, done.mock.calls.length, question.value?.message]).toEqual(['70', 0, texts.earlierPaid])
})

// Reopening alone doesn't make a new order. The amount is still 5, so the sheet must close and the
// field must be cleared, or the same payment could be sent twice.
it('closes a sheet that was opened again for the same order', async () => {
  const page = openPage()
  await pay(page)
  page.sheet.shown.value = false
  page.sheet.shown.value = true
  reply.reject(new RequestFailure('Network Error'))
  await flushPromises()
  expect([page.sheet.shown.value, page.amount.value]).toEqual([false, ''])
})

it('is busy on a rebuilt page while the request of the old one is in flight, and then tells its outcome', async () => {
  const first = openPage()
  await pay(first)
  announceLeaving()
  first.page.unmount()
  const second = openPage()
  await pay(second)
  // Both pages use the name `envelope` and no row, so they share one key in `requestsInFlight`.
  // The second `run` returns before it creates an attempt.
  expect([send.mock.calls.length, second.busy.value]).toEqual([1, true])
  balance = 95
  reply.resolve('id')
  await flushPromises()
  expect([second.busy.value, second.funds.record.value, done.mock.calls.length]).toEqual([false, 95, 0])
  // The notice appears because the second page lists `envelope` among the visible payments. Its
  // own sheet stays open, as the attempt belongs to the first page's sheet.
  expect([stateOf(second)[0], question.value?.message]).toEqual([true, texts.earlierPaid])
})

it('tells a user on another page about a success only if `tellLate` is given', async () => {
  for (const tellLate of [undefined, vi.fn()]) {
    // A page still mounted from an earlier test would list `envelope` as visible and bring up the
    // notice. No other test uses `gift`.
    const page = openPage({ name: 'gift', tellLate })
    await pay(page)
    announceLeaving()
    page.page.unmount()
    reply.resolve('id')
    await flushPromises()
    expect([question.value?.answer, tellLate?.mock.calls.length]).toEqual([undefined, tellLate && 1])
  }
})

// `left` is the expected sheet, amount and balance, and `title` that of the notice, if there is
// one. An expired session keeps the 100 because `settle` then skips `notePayment`, while an
// ordinary refusal reloads and gives 95.
it.each([
  [
    'keeps the entries when the server refuses',
    new RequestFailure('', 400, { code: 7, message: 'Sold out' }),
    [true, '5', 95],
    undefined,
  ],
  [
    'keeps the entries when the session has expired',
    new RequestFailure('', 401, { code: SESSION_EXPIRED }),
    [true, '5', 100],
    undefined,
  ],
  [
    'clears the entries after a server error, which leaves the outcome unknown',
    new RequestFailure('', 503, { code: 7, message: 'Busy' }),
    [false, '', 95],
    'Busy',
  ],
])('%s', async (_how, failure, left, title) => {
  const refused = vi.fn(() => true)
  const page = openPage({ refused })
  await pay(page)
  balance = 95
  reply.reject(failure)
  await flushPromises()
  expect(stateOf(page)).toEqual([...left, [left[2]]])
  expect([question.value?.answer && question.value.title, refused.mock.calls.length]).toEqual([title, title ? 0 : 1])
})

// `keepsEntries` counts only for a known success. After an unknown outcome the amount is cleared
// all the same, so that it isn't paid again by mistake.
it.each([
  ['keeps the entries after a success', () => reply.resolve('id'), '5'],
  ['clears the entries after an unknown outcome', () => reply.reject(new RequestFailure('Network Error')), ''],
])('%s if `keepsEntries` is set', async (_how, end, left) => {
  const page = openPage({ keepsEntries: true })
  await pay(page)
  end()
  await flushPromises()
  expect(page.amount.value).toBe(left)
})

it('is cancelled by a change of tab only before its request is sent', async () => {
  const tab = ref(1)
  let agree: (yes: boolean) => void = () => {}
  const ask = () => new Promise<boolean>((resolve) => (agree = resolve))
  const setUp = () => usePayment({ name: 'prize', guards: [({ wait }) => wait(ask())], send, empty: null, done })
  let payment!: ReturnType<typeof setUp>
  const Pane = { setup: () => ((payment = setUp()), () => null) }
  mount(() => h(KeepAlive, () => tab.value === 1 && h(Pane)), {
    global: { provide: { [shellKey]: { texts: computed(() => texts) } } },
  })
  async function change(to: number) {
    announceLeaving(true)
    tab.value = to
    await flushPromises()
  }
  // The tab is hidden while the attempt is still `asking`, which ends it, so agreeing later sends
  // nothing. The second run has sent its request before the tab changes, and its `done` still
  // runs.
  void payment.run()
  await change(2)
  agree(true)
  await change(1)
  expect(send).not.toHaveBeenCalled()

  void payment.run()
  await flushPromises()
  agree(true)
  await flushPromises()
  await change(2)
  reply.resolve('id')
  await flushPromises()
  expect(done).toHaveBeenCalledOnce()
})

it.each([
  ['yes', texts.earlierPaid],
  ['no', texts.refused],
])('replaces the notice about an unknown outcome when the host’s wallet answers "%s" late', async (answer, message) => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const page = openPage({ send: () => byWallet(send()) })
  await pay(page)
  // After this minute without an answer the wallet's outcome counts as unknown and the action is
  // free again. The late answer then arrives through `late`: true as booked, false as refused.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([page.busy.value, question.value?.message]).toEqual([false, texts.mayBePaid])
  balance = 95
  reply.resolve(answer === 'yes')
  await flushPromises()
  expect([question.value?.answer && question.value.message, page.funds.record.value]).toEqual([message, 95])
  // One answer must leave no notice open, which shows that the late one replaced the first instead
  // of queueing behind it.
  question.value?.answer?.(true)
  expect(question.value?.answer).toBeUndefined()
  vi.useRealTimers()
})

it('stops `done` at its current `wait` when the user leaves the page', async () => {
  const page = openPage()
  let answer = () => {}
  const follow = vi.fn()
  done.mockImplementationOnce(async (_id, { wait }: Attempt) => {
    await wait(new Promise<void>((resolve) => (answer = resolve)))
    follow()
  })
  await pay(page)
  reply.resolve('id')
  await flushPromises()
  // `conclude` waits for `done`, so the action is busy until leaving the page ends the attempt.
  expect(page.busy.value).toBe(true)
  announceLeaving()
  answer()
  await flushPromises()
  expect([page.busy.value, follow.mock.calls.length]).toEqual([false, 0])
})

it('clears a balance from before an unknown outcome when its page is shown again, even after later payments', async () => {
  const isShown = ref(true)
  const load = vi.fn(async () => 100)
  const funds = useRecord(load)
  const Page = { setup: () => (followPayments(funds), () => null) }
  mount(() => h(KeepAlive, () => isShown.value && h(Page)))
  await funds.reload()
  isShown.value = false
  await flushPromises()
  notePayment({ isKnown: false })
  notePayment()
  // This load never finishes, so the record shows whether the old 100 was cleared at once. The
  // later plain `notePayment()` must not cancel the clearing that the unknown outcome calls for.
  load.mockReturnValue(new Promise(() => {}))
  isShown.value = true
  await flushPromises()
  expect([load.mock.calls.length, funds.record.value]).toEqual([2, undefined])
})

// The columns are the host calls made, the seconds away and the expected extra loads. Without a
// recharge, 59 seconds cause no reload and 61 do; a recharge causes one even after 0 seconds.
it.each<[string, HandlerName[], number, number]>([
  ['a confirmation', ['goInvite', 'verify'], 59, 0],
  ['a question', ['getUserInfos'], 0, 0],
  ['a long absence', [], 61, 1],
  ['a recharge', ['goRecharge', 'getUserInfos'], 0, 1],
])(
  'reloads after %s in the host only if that may have changed something, and keeps old data until the next payment',
  async (...row) => {
    const [, calls, seconds, loads] = row
    const load = vi.fn(async () => 100)
    const list = { restart: vi.fn(), replace: vi.fn(), reload: vi.fn(), renew: vi.fn() }
    const Page = {
      setup() {
        const funds = useRecord(load)
        void funds.reload()
        followPayments(funds, list)
        return () => funds.record.value
      },
    }
    const page = mount(Page)
    await flushPromises()
    noteReturns()
    // Reloads fail from here on, so the text shows whether old data is kept: `100` after the
    // return, nothing after `notePayment`.
    load.mockRejectedValue(new RequestFailure('Network Error'))
    calls.forEach(noteCall)
    const hidden = vi.spyOn(document, 'hidden', 'get')
    const clock = vi.spyOn(Date, 'now')
    for (const isHidden of [true, false]) {
      hidden.mockReturnValue(isHidden)
      clock.mockReturnValue(isHidden ? 0 : seconds * 1000)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    await flushPromises()
    expect([load.mock.calls.length, list.renew.mock.calls.length, page.text()]).toEqual([1 + loads, loads, '100'])
    notePayment()
    await flushPromises()
    expect([list.replace.mock.calls.length, page.text()]).toEqual([1, ''])
    // `clearAllMocks` in `beforeEach` doesn't undo spies, so later rows would otherwise keep the
    // faked clock and visibility.
    hidden.mockRestore()
    clock.mockRestore()
  },
)
