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
import { followPayments, noteChange, noteReturns } from './payments'
import { usePayment } from './usePayment'

const texts = controlTexts('en')
let reply: { resolve(value: unknown): void; reject(error: unknown): void }
let balance = 100
const send = vi.fn(() => new Promise((resolve, reject) => (reply = { resolve, reject })))
const done = vi.fn()

beforeEach(() => {
  vi.clearAllMocks()
  question.value?.answer?.(true)
  balance = 100
})

type Steps = Partial<Parameters<typeof usePayment<[], string, unknown>>[0]>

/** A page with a typed amount, a balance, and a sheet in which the payment begins. */
function openPage(steps: Steps = {}) {
  const sheet = { shown: ref(true), held: ref(false) }
  const amount = ref('5')
  const setUp = () => {
    const funds = useRecord(async () => balance)
    const orders = usePagedList({ load: async () => [balance] })
    void funds.reload()
    void orders.reload()
    followPayments(funds, orders)
    return {
      funds,
      orders,
      ...usePayment({
        name: 'envelope',
        take: () => amount.value || undefined,
        send,
        empty: () => (amount.value = ''),
        done,
        ...steps,
      }),
    }
  }
  let made!: ReturnType<typeof setUp>
  const page = mount(
    { setup: () => ((made = setUp()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } },
  )
  openLayers.splice(0, openLayers.length, sheet)
  return { ...made, sheet, amount, page }
}
type PaymentPage = ReturnType<typeof openPage>

async function pay(page: PaymentPage) {
  await flushPromises()
  void page.run()
  await flushPromises()
}

/** The user closes the sheet, and opens it for another amount. */
function beginAnew({ sheet, amount }: PaymentPage) {
  sheet.shown.value = false
  amount.value = '70'
  sheet.shown.value = true
}

const stateOf = ({ sheet, amount, funds, orders }: PaymentPage) => [
  sheet.shown.value,
  amount.value,
  funds.record.value,
  orders.rows.value,
]

it('closes the sheet, empties the amount and renews what it has changed', async () => {
  const page = openPage()
  await pay(page)
  balance = 95
  reply.resolve('id')
  await flushPromises()
  expect(stateOf(page)).toEqual([false, '', 95, [95]])
  expect([done.mock.calls.length, question.value?.answer]).toEqual([1, undefined])
})

it('says that it may be booked when no reply comes, wherever the user is, and shows no old balance', async () => {
  for (const leave of [() => {}, () => announceLeaving()]) {
    const page = openPage()
    await pay(page)
    leave()
    balance = NaN
    reply.reject(new RequestFailure('Network Error'))
    await flushPromises()
    expect(stateOf(page)).toEqual([false, '', NaN, [NaN]])
    expect([question.value?.message, done.mock.calls.length]).toEqual([texts.mayBePaid, 0])
    announceLeaving()
    expect(question.value?.answer).toBeDefined()
    balance = 95
    question.value?.answer?.(true)
    await flushPromises()
    expect(page.funds.record.value).toBe(95)
  }
})

it.each([
  ['paid', () => reply.resolve('id'), texts.earlierPaid],
  ['without a reply', () => reply.reject(new RequestFailure('Network Error')), texts.mayBePaid],
])('leaves a newer order alone when an earlier one is %s', async (_how, end, message) => {
  for (const steps of [{}, { take: undefined }]) {
    balance = 100
    const page = openPage(steps)
    await pay(page)
    beginAnew(page)
    balance = 95
    end()
    await flushPromises()
    expect(stateOf(page)).toEqual([true, '70', 95, [95]])
    expect([question.value?.message, done.mock.calls.length]).toEqual([message, 0])
    question.value?.answer?.(true)
  }
})

it('leaves what has been typed on the page since its sheet was closed', async () => {
  const page = openPage({ take: () => 'the sheet’s own' })
  await pay(page)
  document.body.innerHTML = '<div id="app"><input value="5" /></div>'
  page.sheet.shown.value = false
  page.amount.value = document.querySelector('input')!.value = '70'
  reply.resolve('id')
  await flushPromises()
  expect([page.amount.value, done.mock.calls.length, question.value?.message]).toEqual(['70', 0, texts.earlierPaid])
})

it('closes also a sheet that was opened again for the same', async () => {
  const page = openPage()
  await pay(page)
  page.sheet.shown.value = false
  page.sheet.shown.value = true
  reply.reject(new RequestFailure('Network Error'))
  await flushPromises()
  expect([page.sheet.shown.value, page.amount.value]).toEqual([false, ''])
})

it('is not begun again from a rebuilt page while its request is out, which tells the outcome', async () => {
  const first = openPage()
  await pay(first)
  announceLeaving()
  first.page.unmount()
  const second = openPage()
  await pay(second)
  expect([send.mock.calls.length, second.busy.value]).toEqual([1, true])
  balance = 95
  reply.resolve('id')
  await flushPromises()
  expect([second.busy.value, second.funds.record.value, done.mock.calls.length]).toEqual([false, 95, 0])
  expect([stateOf(second)[0], question.value?.message]).toEqual([true, texts.earlierPaid])
})

it('tells of a success to a user who has gone elsewhere only in words of its own', async () => {
  for (const tellLate of [undefined, vi.fn()]) {
    const page = openPage({ name: 'gift', tellLate })
    await pay(page)
    announceLeaving()
    page.page.unmount()
    reply.resolve('id')
    await flushPromises()
    expect([question.value?.answer, tellLate?.mock.calls.length]).toEqual([undefined, tellLate && 1])
  }
})

it.each([
  ['refuses', new RequestFailure('', 400, { code: 7, message: 'Sold out' }), [true, '5', 95], undefined],
  ['ends the session', new RequestFailure('', 401, { code: SESSION_EXPIRED }), [true, '5', 100], undefined],
  ['stumbles', new RequestFailure('', 503, { code: 7, message: 'Busy' }), [false, '', 95], 'Busy'],
])('goes by what the server may have done when it %s', async (_how, failure, left, title) => {
  const refused = vi.fn(() => true)
  const page = openPage({ refused })
  await pay(page)
  balance = 95
  reply.reject(failure)
  await flushPromises()
  expect(stateOf(page)).toEqual([...left, [left[2]]])
  expect([question.value?.answer && question.value.title, refused.mock.calls.length]).toEqual([title, title ? 0 : 1])
})

it.each([
  ['booked', () => reply.resolve('id'), '5'],
  ['of unknown outcome', () => reply.reject(new RequestFailure('Network Error')), ''],
])('keeps entries for the next payment, unless this one is %s', async (_how, end, left) => {
  const page = openPage({ keepsEntries: true })
  await pay(page)
  end()
  await flushPromises()
  expect(page.amount.value).toBe(left)
})

it('ends with a change of tab only until its request has left', async () => {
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
])('lets a late %s of the host’s wallet take the place of the notice that nobody knows', async (answer, message) => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const page = openPage({ send: () => byWallet(send()) })
  await pay(page)
  await vi.advanceTimersByTimeAsync(60_000)
  expect([page.busy.value, question.value?.message]).toEqual([false, texts.mayBePaid])
  balance = 95
  reply.resolve(answer === 'yes')
  await flushPromises()
  expect([question.value?.answer && question.value.message, page.funds.record.value]).toEqual([message, 95])
  question.value?.answer?.(true)
  expect(question.value?.answer).toBeUndefined()
  vi.useRealTimers()
})

it('drops with its page a question that it has left open', async () => {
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
  expect(page.busy.value).toBe(true)
  announceLeaving()
  answer()
  await flushPromises()
  expect([page.busy.value, follow.mock.calls.length]).toEqual([false, 0])
})

it('shows no balance from before an unknown outcome on a page that comes back after later payments', async () => {
  const isShown = ref(true)
  const load = vi.fn(async () => 100)
  const funds = useRecord(load)
  const Page = { setup: () => (followPayments(funds), () => null) }
  mount(() => h(KeepAlive, () => isShown.value && h(Page)))
  await funds.reload()
  isShown.value = false
  await flushPromises()
  noteChange({ isKnown: false })
  noteChange()
  load.mockReturnValue(new Promise(() => {}))
  isShown.value = true
  await flushPromises()
  expect([load.mock.calls.length, funds.record.value]).toEqual([2, undefined])
})

it.each<[string, HandlerName[], number, number]>([
  ['a confirmation', ['goInvite', 'verify'], 59, 0],
  ['a question', ['getUserInfos'], 0, 0],
  ['a long absence', [], 61, 1],
  ['a recharge', ['goRecharge', 'getUserInfos'], 0, 1],
])(
  'loads after %s at the host what it can have changed, and keeps what can then not be had till the next payment',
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
    noteChange()
    await flushPromises()
    expect([list.replace.mock.calls.length, page.text()]).toEqual([1, ''])
    hidden.mockRestore()
    clock.mockRestore()
  },
)
