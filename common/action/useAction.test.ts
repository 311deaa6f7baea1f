import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { computed, ref, shallowRef } from 'vue'
import { useRecord } from '../composables/useRecord'
import { controlTexts } from '../i18n/controlTexts'
import { asHostQuestion } from '../host/calls'
import { announceLeaving } from '../navigation/leaving'
import { toast } from '../notices/toast'
import { RequestFailure } from '../server/failure'
import { shellKey } from '../shell'
import { upToDate } from './funds'
import { openLayers } from './layers'
import { useAction, type Attempt } from './useAction'

vi.mock('../notices/toast')
beforeEach(() => {
  vi.clearAllMocks()
  openLayers.length = 0
})

function later<T>() {
  const ends = {} as { resolve(value: T): void; reject(error: unknown): void }
  const promise = new Promise<T>((resolve, reject) => Object.assign(ends, { resolve, reject }))
  return { promise, ...ends }
}

/** A payment from an open sheet, which waits for the host and then for the server. */
async function pay() {
  const [host, server] = [later<boolean>(), later<unknown>()]
  const sheet = { shown: ref(true), held: ref(false) }
  const amount = ref('5')
  const log: string[] = []
  const note = (step: string) => () => void log.push(step)
  const setUp = () =>
    useAction({
      take: () => amount.value,
      guards: [async ({ wait }: Attempt) => (await wait(host.promise)) || note('declined')()],
      send: (order) => (log.push(`send ${order}`), server.promise),
      booked: note('booked'),
      done: note('done'),
      unknown: note('unknown'),
      reload: note('reload'),
    })
  let action!: ReturnType<typeof setUp>
  const page = mount(
    { setup: () => ((action = setUp()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => controlTexts('en')) } } } },
  )
  openLayers.push(sheet)
  void action.run()
  await flushPromises()
  return { ...action, host, server, sheet, amount, log, page }
}
type Payment = Awaited<ReturnType<typeof pay>>

it('sends once, and holds the sheet meanwhile', async () => {
  const { run, busy, host, server, sheet, log } = await pay()
  void run()
  expect(sheet.held.value).toBe(false)
  host.resolve(true)
  await flushPromises()
  expect([busy.value, sheet.held.value]).toEqual([true, true])
  server.resolve(shallowRef({ code: 0 }))
  await flushPromises()
  expect([log, busy.value, sheet.held.value]).toEqual([['send 5', 'booked', 'done', 'reload'], false, false])
})

it.each([
  ['its sheet is closed', ({ sheet }: Payment) => (sheet.shown.value = false)],
  ['the user goes back', () => announceLeaving()],
  ['its page is gone', ({ page }: Payment) => page.unmount()],
  ['what stood there at the tap is changed', ({ amount }: Payment) => (amount.value = '500')],
])('ends at once and silently when %s, whatever the host says later', async (_when, leave) => {
  for (const answer of [true, false]) {
    const payment = await pay()
    leave(payment)
    await flushPromises()
    expect(payment.busy.value).toBe(false)
    payment.host.resolve(answer)
    await flushPromises()
    expect(payment.log).toEqual([])
  }
})

it('gives way to another tap when the host stays silent', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const ask = vi.fn(() => asHostQuestion(new Promise<boolean>(() => {})))
  const send = vi.fn(async () => 'id')
  let action!: ReturnType<typeof useAction>
  const setUp = () => ((action = useAction({ guards: [({ wait }) => wait(ask())], send })), () => null)
  mount({ setup: setUp }, { global: { provide: { [shellKey]: { texts: computed(() => controlTexts('en')) } } } })
  void action.run()
  await vi.advanceTimersByTimeAsync(1000)
  void action.run()
  expect([action.busy.value, ask.mock.calls.length]).toEqual([true, 1])
  await vi.advanceTimersByTimeAsync(8000)
  expect(action.busy.value).toBe(false)
  ask.mockReturnValue(asHostQuestion(Promise.resolve(true)))
  void action.run()
  await vi.advanceTimersByTimeAsync(10)
  expect([ask.mock.calls.length, send.mock.calls.length]).toEqual([2, 1])
  vi.useRealTimers()
})

it('shows a price that has changed since the tap, and waits for another', async () => {
  const payment = await pay()
  payment.amount.value = '6'
  await flushPromises()
  expect([toast, payment.busy.value]).toEqual([expect.anything(), false])
  expect(toast).toHaveBeenCalledWith(controlTexts('en').changed)
})

it('sends no old fee when a newer one is on its way as the user comes back from the host', async () => {
  const answers = [later<number>(), later<number>()]
  const ask = vi.fn(() => answers[ask.mock.calls.length - 1].promise)
  const host = later<boolean>()
  const send = vi.fn(async () => 'id')
  const setUp = () => {
    const fee = useRecord(ask)
    void fee.reload()
    const take = () => ({ fee: fee.record.value })
    return { fee, ...useAction({ take, guards: [upToDate(fee), ({ wait }) => wait(host.promise)], send }) }
  }
  let page!: ReturnType<typeof setUp>
  const component = { setup: () => ((page = setUp()), () => null) }
  mount(component, { global: { provide: { [shellKey]: { texts: computed(() => controlTexts('en')) } } } })
  answers[0].resolve(1)
  await flushPromises()
  void page.run()
  await flushPromises()
  void page.fee.replace()
  host.resolve(true)
  await flushPromises()
  answers[1].resolve(5)
  await flushPromises()
  expect([page.fee.record.value, send.mock.calls.length]).toEqual([5, 0])
  expect(toast).toHaveBeenCalledWith(controlTexts('en').changed)
})

it('hears no answer to an attempt that was given up, also while a later one waits', async () => {
  const { run, host, sheet, log } = await pay()
  sheet.shown.value = false
  sheet.shown.value = true
  await flushPromises()
  void run()
  host.resolve(false)
  await flushPromises()
  expect(log).toEqual(['declined'])
})

it.each([
  ['in a reply', ({ server }: Payment) => server.resolve(shallowRef({ code: 7, message: 'No' })), 'No', ['reload']],
  ['as the failure itself', ({ server }: Payment) => server.reject({ code: 7, message: 'No' }), 'No', ['reload']],
  [
    'with status 400',
    ({ server }: Payment) => server.reject(new RequestFailure('', 400, { code: 7, message: 'No' })),
    'No',
    ['reload'],
  ],
  ['of an ended session', ({ server }: Payment) => server.resolve(shallowRef()), controlTexts('en').expired, []],
])('tells of a refusal %s, and leaves all as it is', async (_how, refuse, message, rest) => {
  const payment = await pay()
  payment.host.resolve(true)
  await flushPromises()
  refuse(payment)
  await flushPromises()
  expect([payment.log, payment.sheet.shown.value, payment.busy.value]).toEqual([['send 5', ...rest], true, false])
  expect(toast).toHaveBeenCalledWith(message)
})

it('closes the sheet and loads again when the outcome is unknown', async () => {
  const { host, server, sheet, log } = await pay()
  host.resolve(true)
  await flushPromises()
  server.reject(new RequestFailure('Bad gateway', 502))
  await flushPromises()
  expect([log, sheet.shown.value]).toEqual([['send 5', 'unknown', 'reload'], false])
})

it.each([
  ['the user has left its page', ({ page }: Payment) => (announceLeaving(), page.unmount()), []],
  ['the user has left a page that is still there', () => announceLeaving(), ['reload']],
])('does only what must follow when, after sending, %s', async (_when, leave, rest) => {
  const payment = await pay()
  payment.host.resolve(true)
  await flushPromises()
  leave(payment)
  payment.server.resolve('the result')
  await flushPromises()
  expect(payment.log).toEqual(['send 5', 'booked', ...rest])
})

it('does not begin once its page is gone', async () => {
  const { run, host, page, log } = await pay()
  page.unmount()
  host.resolve(true)
  await flushPromises()
  void run()
  await flushPromises()
  expect(log).toEqual([])
})
