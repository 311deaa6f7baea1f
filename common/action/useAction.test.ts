import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { computed, ref, shallowRef, watch } from 'vue'
import { useRecord } from '../composables/useRecord'
import { controlTexts } from '../i18n/controlTexts'
import { asHostQuestion } from '../host/calls'
import { announceLeaving } from '../navigation/leaving'
import { toast } from '../notices/toast'
import { RequestFailure } from '../server/failure'
import { shellKey } from '../shell'
import type { Attempt } from './attempt'
import { openLayers } from './layers'
import { useAction } from './useAction'

vi.mock('../notices/toast')
beforeEach(() => {
  vi.clearAllMocks()
  openLayers.length = 0
})

const texts = controlTexts('en')

function later<T>() {
  const ends = {} as { resolve(value: T): void; reject(error: unknown): void }
  const promise = new Promise<T>((resolve, reject) => Object.assign(ends, { resolve, reject }))
  return { promise, ...ends }
}

/** Builds a page around what `setUp` makes. */
function onPage<Made>(setUp: () => Made) {
  let made!: Made
  const page = mount(
    { setup: () => ((made = setUp()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } },
  )
  return { ...made, page }
}

/** A payment from an open sheet, which waits for the host and then for the server. */
async function pay() {
  const [host, server] = [later<boolean>(), later<unknown>()]
  const sheet = { shown: ref(true), held: ref(false) }
  const amount = ref('5')
  const take = vi.fn(() => amount.value)
  const log: string[] = []
  const note = (step: string) => () => void log.push(step)
  const action = onPage(() =>
    useAction({
      take,
      guards: [async ({ wait }: Attempt) => (await wait(host.promise)) || note('declined')()],
      send: (order) => (log.push(`send ${order}`), server.promise),
      booked: note('booked'),
      done: note('done'),
      unknown: note('unknown'),
      reload: note('reload'),
    }),
  )
  openLayers.push(sheet)
  void action.run()
  await flushPromises()
  return { ...action, host, server, sheet, amount, take, log }
}
type Payment = Awaited<ReturnType<typeof pay>>

it('sends once, holds the sheet meanwhile, and then follows the entries no more', async () => {
  const { run, busy, host, server, sheet, amount, take, log } = await pay()
  void run()
  expect(sheet.held.value).toBe(false)
  host.resolve(true)
  await flushPromises()
  expect([busy.value, sheet.held.value]).toEqual([true, true])
  server.resolve(shallowRef({ code: 0 }))
  await flushPromises()
  expect([log, busy.value, sheet.held.value]).toEqual([['send 5', 'booked', 'done', 'reload'], false, false])
  take.mockClear()
  amount.value = '7'
  expect(take).not.toHaveBeenCalled()
})

it.each([
  ['its sheet is closed', ({ sheet }: Payment) => (sheet.shown.value = false), []],
  ['the user goes back', () => announceLeaving(), []],
  ['its page is gone', ({ page }: Payment) => page.unmount(), []],
  ['the user enters something else', ({ amount }: Payment) => (amount.value = '500'), [[texts.changed]]],
])('ends at once when %s, whatever the host says later', async (_when, leave, words) => {
  for (const answer of [true, false]) {
    vi.mocked(toast).mockClear()
    const payment = await pay()
    leave(payment)
    await flushPromises()
    expect([payment.busy.value, vi.mocked(toast).mock.calls]).toEqual([false, words])
    payment.host.resolve(answer)
    await flushPromises()
    expect(payment.log).toEqual([])
  }
})

it('gives way to another tap while the host is silent, and only then', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const questions = [later<boolean>(), later<boolean>()]
  const ask = vi.fn(() => asHostQuestion(questions[ask.mock.calls.length - 1].promise))
  const send = vi.fn(() => new Promise(() => {}))
  const action = onPage(() => useAction({ guards: [({ wait }) => wait(ask())], send }))
  for (const [time, isBusy, asked] of [
    [1000, true, 1],
    [8000, false, 1],
    [1000, true, 2],
    [8000, false, 2],
  ] as const) {
    void action.run()
    await vi.advanceTimersByTimeAsync(time)
    expect([action.busy.value, ask.mock.calls.length]).toEqual([isBusy, asked])
  }
  for (const { resolve } of questions) resolve(true)
  await vi.advanceTimersByTimeAsync(10)
  void action.run()
  await vi.advanceTimersByTimeAsync(10)
  expect([action.busy.value, ask.mock.calls.length, send.mock.calls.length]).toEqual([true, 2, 1])
  vi.useRealTimers()
})

/** A payment at a price, from the tap over a sale and the host's confirmation to its request. */
function openShop(prices: (number | null | Error)[], { takesUnpriced = true } = {}) {
  const [sale, host] = [later<boolean>(), later<boolean>()]
  const log: string[] = []
  const load = vi.fn(async () => {
    const price = prices.length > 1 ? prices.shift() : prices[0]
    if (price instanceof Error) throw price
    return price
  })
  return onPage(() => {
    const price = useRecord(load)
    const action = useAction({
      take: () =>
        (takesUnpriced || Boolean(price.record.value)) && { item: 'box', terms: { pays: price.record.value } },
      needs: [price],
      guards: [({ wait }) => (log.push('sale'), wait(sale.promise))],
      confirm: ({ wait, order }) => (log.push(`host ${order.terms.pays}`), wait(host.promise)),
      send: async ({ terms }) => void log.push(`send ${terms.pays}`),
    })
    return { ...action, price, load, sale, host, log }
  })
}

it.each([
  ['a little more', 101, ['sale', 'host 101', 'send 101'], undefined],
  ['less', 50, ['sale', 'host 50', 'send 50'], undefined],
  ['noticeably more', 102, ['sale'], texts.changed],
])('goes out at the price of now after a sale, but not unseen: %s', async (_what, now, log, words) => {
  const shop = openShop([100, now])
  await shop.price.reload()
  void shop.run()
  await flushPromises()
  void shop.price.reload()
  shop.sale.resolve(true)
  shop.host.resolve(true)
  await flushPromises()
  expect([shop.log, vi.mocked(toast).mock.calls[0]?.[0], shop.load.mock.calls.length]).toEqual([log, words, 2])
})

it.each([
  ['emptied', ''],
  ['changed', '6'],
])(
  'does not send an amount that is %s while the host asks, though the new one has no price yet',
  async (_how, next) => {
    const [host, newPrice] = [later<boolean>(), later<void>()]
    const amount = ref('5')
    const send = vi.fn(async () => {})
    const { run, price } = onPage(() => {
      const price = useRecord(async () => (amount.value === '5' || (await newPrice.promise), amount.value || undefined))
      watch(amount, price.restart, { flush: 'sync' })
      const take = () => price.record.value && { amount: amount.value, terms: { pays: price.record.value } }
      return { price, ...useAction({ take, needs: [price], confirm: ({ wait }) => wait(host.promise), send }) }
    })
    await price.reload()
    void run()
    await flushPromises()
    amount.value = next
    host.resolve(true)
    await flushPromises()
    newPrice.resolve()
    await flushPromises()
    expect(send).not.toHaveBeenCalled()
    expect(toast).toHaveBeenCalledExactlyOnceWith(texts.changed)
  },
)

it.each(['reload', 'restart'] as const)('is stopped by no %s of a price once the host has been asked', async (load) => {
  const shop = openShop([100, 900], { takesUnpriced: false })
  await shop.price.reload()
  void shop.run()
  shop.sale.resolve(true)
  await flushPromises()
  void shop.price[load]()
  shop.host.resolve(true)
  await flushPromises()
  expect(shop.log).toEqual(['sale', 'host 100', 'send 100'])
})

it.each([
  ['comes only after the tap', 100, texts.onlyNow],
  ['is not told', null, texts.failed],
  ["can't be had", new RequestFailure('Network Error'), texts.failed],
])('answers a tap whose price %s', async (_how, price, words) => {
  const shop = openShop([price])
  void shop.run()
  await flushPromises()
  expect([shop.log, shop.busy.value]).toEqual([[], false])
  expect(toast).toHaveBeenCalledExactlyOnceWith(words)
})

/** The web view says that there is no network; the web host can be asked, or not. */
function goOffline(webHost: () => Promise<unknown> = () => Promise.reject(new TypeError('Failed to fetch'))) {
  vi.stubGlobal('fetch', webHost)
  return vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
}
afterEach(() => void vi.unstubAllGlobals())

it('sends what the user has confirmed where only the web view says that there is no network', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] })
  const webHost = vi.fn(async () => ({ ok: false, status: 405 }))
  // The phone has only just woken.
  const network = goOffline(webHost.mockRejectedValueOnce(new TypeError('Failed to fetch')))
  const send = vi.fn(async () => ({ code: 0 }))
  const { run } = onPage(() => useAction({ confirm: () => true, send }))
  void run()
  await vi.advanceTimersByTimeAsync(2000)
  expect(send).toHaveBeenCalledOnce()
  network.mockRestore()
  vi.useRealTimers()
})

it('keeps what the user has confirmed until the phone has its network again', async () => {
  const network = goOffline()
  const send = vi.fn(async () => ({ code: 0 }))
  const { run } = onPage(() => useAction({ confirm: () => true, send }))
  void run()
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
  network.mockRestore()
  dispatchEvent(new Event('online'))
  await flushPromises()
  expect(send).toHaveBeenCalledOnce()
})

it('sends nothing, and says so, where the network stays away after the host’s yes', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const network = goOffline()
  const send = vi.fn()
  const { run, busy } = onPage(() => useAction({ confirm: () => true, send }))
  void run()
  await vi.advanceTimersByTimeAsync(10_000)
  expect([send.mock.calls.length, busy.value]).toEqual([0, false])
  expect(toast).toHaveBeenCalledExactlyOnceWith(texts.offline)
  network.mockRestore()
  vi.useRealTimers()
})

it.each([
  [29, ['sale'], undefined],
  [31, [], texts.changed],
])('asks anew with the tap for a price that is %i s old, if that is old', async (age, log, words) => {
  const shop = openShop([100, 106])
  await shop.price.reload()
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + age * 1000)
  void shop.run()
  await flushPromises()
  expect([shop.log, vi.mocked(toast).mock.calls[0]?.[0]]).toEqual([log, words])
  clock.mockRestore()
})

it('wants another tap for an order that is there only after the first one', async () => {
  const send = vi.fn()
  const { run } = onPage(() => {
    const limit = useRecord(async () => 24)
    return useAction({ take: () => limit.record.value && { hours: limit.record.value }, needs: [limit], send })
  })
  void run()
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
  expect(toast).toHaveBeenCalledExactlyOnceWith(texts.onlyNow)
})

it('asks anew for a price whose last load has failed, and pays at the first tap', async () => {
  const shop = openShop([100, new RequestFailure('Network Error'), 100.5])
  await shop.price.reload()
  await shop.price.reload()
  expect(shop.price.record.value).toBe(100)
  void shop.run()
  shop.sale.resolve(true)
  shop.host.resolve(true)
  await flushPromises()
  expect(shop.log).toEqual(['sale', 'host 100.5', 'send 100.5'])
})

it('lets the rows of a list go their own ways, each only once', async () => {
  const answers = new Map<number, (result: string) => void>()
  const done = vi.fn()
  const { run, isBusyWith } = onPage(() =>
    useAction({
      name: 'claim',
      take: (id: number) => ({ id }),
      row: ({ id }) => id,
      send: ({ id }) => new Promise<string>((resolve) => answers.set(id, resolve)),
      done,
    }),
  )
  for (const id of [1, 2, 1]) void run(id)
  await flushPromises()
  expect([answers.size, isBusyWith(1), isBusyWith(3)]).toEqual([2, true, false])
  answers.get(2)?.('two')
  answers.get(1)?.('one')
  await flushPromises()
  expect([done.mock.calls.map(([result]) => result), isBusyWith(1)]).toEqual([['two', 'one'], false])
})

it('sends only one of two that were both still asking', async () => {
  const [hosts, server] = [[later<boolean>(), later<boolean>()], later<void>()]
  const send = vi.fn(() => server.promise)
  for (const { promise } of hosts) void onPage(() => useAction({ name: 'claim', guards: [() => promise], send })).run()
  for (const { resolve } of hosts) {
    resolve(true)
    await flushPromises()
  }
  expect(send).toHaveBeenCalledOnce()
  server.resolve()
  await flushPromises()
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
  ['of an ended session', ({ server }: Payment) => server.resolve(shallowRef()), texts.expired, []],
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
  ['the user has entered something else', ({ amount }: Payment) => (amount.value = '500'), ['reload']],
])('does only what must follow when, after sending, %s', async (_when, leave, rest) => {
  const payment = await pay()
  payment.host.resolve(true)
  await flushPromises()
  leave(payment)
  payment.server.resolve('the result')
  await flushPromises()
  expect([payment.log, vi.mocked(toast).mock.calls]).toEqual([['send 5', 'booked', ...rest], []])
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
