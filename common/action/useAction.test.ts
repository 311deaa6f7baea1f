/*
 * Runs `useAction` on mounted pages and halts it at chosen points, with promises that the test
 * settles for the host, the server or a price. `pay` starts an action in an open sheet, `openShop`
 * sells at a price that can change on the way, and `goOffline` takes the network away. Their logs
 * record which steps ran and in what order, so an empty log means that the attempt got nowhere.
 * The mocked `toast` shows what the user was told.
 */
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
  // `pay` adds a sheet and doesn't remove it, so without this the sheet of one test would still
  // count as open in the next.
  openLayers.length = 0
})

const texts = controlTexts('en')

/** A promise that the test settles. */
function deferred<T>() {
  const ends = {} as { resolve(value: T): void; reject(error: unknown): void }
  const promise = new Promise<T>((resolve, reject) => Object.assign(ends, { resolve, reject }))
  return { promise, ...ends }
}

/** Mounts a page whose setup calls `setUp`, and returns what that returns. */
function onPage<Made>(setUp: () => Made) {
  let made!: Made
  // `setup` runs during `mount`, so `made` is set by the time it is spread below. Composables need
  // such a component for their injections and their cleanup.
  const page = mount(
    { setup: () => ((made = setUp()), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } },
  )
  return { ...made, page }
}

/** Starts an action in an open sheet. The action waits for the host and then for the server; `log` lists its steps. */
async function pay() {
  const [host, server] = [deferred<boolean>(), deferred<unknown>()]
  const sheet = { shown: ref(true), held: ref(false) }
  const amount = ref('5')
  const take = vi.fn(() => amount.value)
  const log: string[] = []
  const note = (step: string) => () => void log.push(step)
  // The guard logs `declined` only if `wait` hands it a no. `note` returns nothing, so the guard's
  // result is then falsy as well. If `wait` never settles, the log stays empty, by which the tests
  // recognize a cancelled attempt.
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
  // Added after `useAction` was set up, so the action has to look for its sheet when it runs.
  openLayers.push(sheet)
  void action.run()
  await flushPromises()
  return { ...action, host, server, sheet, amount, take, log }
}
type Payment = Awaited<ReturnType<typeof pay>>

it('sends one request, keeps the sheet open until the reply, and then stops watching the entries', async () => {
  const { run, busy, host, server, sheet, amount, take, log } = await pay()
  void run()
  // While the host asks, the user may still close the sheet. It is held once the request is under
  // way.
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
  ['the sheet is closed', ({ sheet }: Payment) => (sheet.shown.value = false), []],
  ['the user goes back', () => announceLeaving(), []],
  ['the page is unmounted', ({ page }: Payment) => page.unmount(), []],
  ['the user changes the entries', ({ amount }: Payment) => (amount.value = '500'), [[texts.changed]]],
])('is cancelled at once when %s, and ignores a later answer of the host', async (_when, leave, words) => {
  // Both answers must leave no trace: a late yes would log `send 5`, a late no `declined`.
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

it('lets a new tap replace the attempt only after the host has timed out', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const questions = [deferred<boolean>(), deferred<boolean>()]
  const ask = vi.fn(() => asHostQuestion(questions[ask.mock.calls.length - 1].promise))
  const send = vi.fn(() => new Promise(() => {}))
  const action = onPage(() => useAction({ guards: [({ wait }) => wait(ask())], send }))
  // Each row taps, then lets time pass. The second tap comes after 1 s and is ignored. At 9 s the
  // attempt is no longer busy, so the third tap asks again.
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
  // Both answers come late. The first attempt has been replaced, so only the second one sends. Its
  // request never ends, so the tap below is ignored and asks nothing.
  for (const { resolve } of questions) resolve(true)
  await vi.advanceTimersByTimeAsync(10)
  void action.run()
  await vi.advanceTimersByTimeAsync(10)
  expect([action.busy.value, ask.mock.calls.length, send.mock.calls.length]).toEqual([true, 2, 1])
  vi.useRealTimers()
})

/**
 * A page that sells a box. Each load of the price returns the next one of `prices`. The purchase waits for the guard `sale`,
 * then for the host's confirmation, and lists its steps in `log`.
 */
function openShop(prices: (number | null | Error)[], { takesUnpriced = true } = {}) {
  const [sale, host] = [deferred<boolean>(), deferred<boolean>()]
  const log: string[] = []
  const load = vi.fn(async () => {
    // The last price stays in the list and is returned by each further load.
    const price = prices.length > 1 ? prices.shift() : prices[0]
    if (price instanceof Error) throw price
    return price
  })
  return onPage(() => {
    const price = useRecord(load)
    const action = useAction({
      // With `takesUnpriced` off, there is no order at all while the price is missing. Otherwise
      // there is one whose `pays` is unknown.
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

// The limit is 100 × 1.01 = 101, so 101 passes and 102 doesn't. Host and server get the new price,
// not the one at the tap. Both loads are the test's own: the action adds none while the price is
// fresh.
it.each([
  ['pays a price that has risen by 1 % during a guard', 101, ['sale', 'host 101', 'send 101'], undefined],
  ['pays a price that has fallen during a guard', 50, ['sale', 'host 50', 'send 50'], undefined],
  ['stops if the price has risen by 2 % during a guard', 102, ['sale'], texts.changed],
])('%s', async (_what, now, log, words) => {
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
  ['cleared', ''],
  ['changed', '6'],
])('sends nothing if the amount is %s while the host asks, even before the new price is loaded', async (_how, next) => {
  const [host, newPrice] = [deferred<boolean>(), deferred<void>()]
  const amount = ref('5')
  const send = vi.fn(async () => {})
  const { run, price } = onPage(() => {
    const price = useRecord(async () => (amount.value === '5' || (await newPrice.promise), amount.value || undefined))
    // Runs in the same tick as the change, so the old price is gone and `take` returns no order
    // when the host says yes. The action must not mistake that for a price that is merely loading
    // again.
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
})

// The second price is 900, but the order that the host was shown at 100 is sent unchanged. During
// a `restart`, `take` returns false for a moment. That alone must not cancel the payment, since
// the entries are the same.
it.each(['reload', 'restart'] as const)('continues despite a %s of the price while the host asks', async (load) => {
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

// Nothing is loaded before the tap, so the price is unknown at first. If it arrives afterwards,
// the user has not seen it, and this tap can't pay it. The empty log shows that the guard is not
// even reached.
it.each([
  ['is loaded only after the tap', 100, texts.onlyNow],
  ['is missing in the reply', null, texts.failed],
  ['fails to load', new RequestFailure('Network Error'), texts.failed],
])('stops and says why if the price %s', async (_how, price, words) => {
  const shop = openShop([price])
  void shop.run()
  await flushPromises()
  expect([shop.log, shop.busy.value]).toEqual([[], false])
  expect(toast).toHaveBeenCalledExactlyOnceWith(words)
})

/** Makes the web view report that there is no network. `webHost` answers the request by which the page checks this. */
function goOffline(webHost: () => Promise<unknown> = () => Promise.reject(new TypeError('Failed to fetch'))) {
  vi.stubGlobal('fetch', webHost)
  return vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
}
afterEach(() => void vi.unstubAllGlobals())

it('sends the request if the web view is wrong about the missing network', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] })
  // Even a 405 proves that the network is there, since something has answered.
  const webHost = vi.fn(async () => ({ ok: false, status: 405 }))
  // The first check fails, as on a phone that has just woken.
  const network = goOffline(webHost.mockRejectedValueOnce(new TypeError('Failed to fetch')))
  const send = vi.fn(async () => ({ code: 0 }))
  const { run } = onPage(() => useAction({ confirm: () => true, send }))
  void run()
  await vi.advanceTimersByTimeAsync(2000)
  expect(send).toHaveBeenCalledOnce()
  // `clearAllMocks` forgets calls but leaves the spy in place, so the page would stay offline in
  // later tests.
  network.mockRestore()
  vi.useRealTimers()
})

it('waits for the network before it sends the request', async () => {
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

it('sends nothing and says so if the network stays away', async () => {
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
  ['keeps a price that was loaded 29 s before the tap', 29, ['sale'], undefined],
  ['reloads a price that was loaded 31 s before the tap', 31, [], texts.changed],
])('%s', async (_what, age, log, words) => {
  // A second load brings 106, which is over the limit of 101. So the message and the empty log
  // show that the price was loaded again, and `sale` in the log shows that the old one was good
  // enough.
  const shop = openShop([100, 106])
  await shop.price.reload()
  // The spy still calls the real clock while the argument is computed. From then on, the time
  // stands still.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + age * 1000)
  void shop.run()
  await flushPromises()
  expect([shop.log, vi.mocked(toast).mock.calls[0]?.[0]]).toEqual([log, words])
  clock.mockRestore()
})

it('asks for another tap if the order was still loading at the first one', async () => {
  const send = vi.fn()
  const { run } = onPage(() => {
    const limit = useRecord(async () => 24)
    return useAction({ take: () => limit.record.value && { hours: limit.record.value }, needs: [limit], send })
  })
  // `take` returns nothing at this tap, since `limit` is loaded only because the action needs it.
  // The order that is complete afterwards is not one that the user has seen.
  void run()
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
  expect(toast).toHaveBeenCalledExactlyOnceWith(texts.onlyNow)
})

it('reloads a price whose last load has failed, and pays at the first tap', async () => {
  const shop = openShop([100, new RequestFailure('Network Error'), 100.5])
  await shop.price.reload()
  // This load fails and leaves the old 100 in place. The tap then loads again, and 100.5 is within
  // 1 % of 100, so no second tap is needed.
  await shop.price.reload()
  expect(shop.price.record.value).toBe(100)
  void shop.run()
  shop.sale.resolve(true)
  shop.host.resolve(true)
  await flushPromises()
  expect(shop.log).toEqual(['sale', 'host 100.5', 'send 100.5'])
})

it('runs the rows of a list independently, and ignores a second tap on a busy row', async () => {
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

it('sends one request if two actions with the same name pass their guards', async () => {
  const [hosts, server] = [[deferred<boolean>(), deferred<boolean>()], deferred<void>()]
  const send = vi.fn(() => server.promise)
  for (const { promise } of hosts) void onPage(() => useAction({ name: 'claim', guards: [() => promise], send })).run()
  // The first action sends and waits for the server. The second, on another page, passes its guard
  // while that request is in flight, and only the shared name stops it.
  for (const { resolve } of hosts) {
    resolve(true)
    await flushPromises()
  }
  expect(send).toHaveBeenCalledOnce()
  server.resolve()
  await flushPromises()
})

it('ignores the answer to a cancelled attempt, also while a newer one waits for it', async () => {
  const { run, host, sheet, log } = await pay()
  sheet.shown.value = false
  sheet.shown.value = true
  await flushPromises()
  void run()
  // Both attempts wait for this promise. The one `declined` comes from the newer attempt; the
  // cancelled one would add a second.
  host.resolve(false)
  await flushPromises()
  expect(log).toEqual(['declined'])
})

// The last column lists what follows the request: a reload after a refusal, but nothing after an
// expired session, for which the reply holds no envelope. `booked`, `done` and `unknown` must not
// run in either case.
it.each([
  ['in a reply', ({ server }: Payment) => server.resolve(shallowRef({ code: 7, message: 'No' })), 'No', ['reload']],
  ['as the failure itself', ({ server }: Payment) => server.reject({ code: 7, message: 'No' }), 'No', ['reload']],
  [
    'with status 400',
    ({ server }: Payment) => server.reject(new RequestFailure('', 400, { code: 7, message: 'No' })),
    'No',
    ['reload'],
  ],
  ['because of an expired session', ({ server }: Payment) => server.resolve(shallowRef()), texts.expired, []],
])('shows a refusal %s, and keeps the sheet open', async (_how, refuse, message, rest) => {
  const payment = await pay()
  payment.host.resolve(true)
  await flushPromises()
  refuse(payment)
  await flushPromises()
  expect([payment.log, payment.sheet.shown.value, payment.busy.value]).toEqual([['send 5', ...rest], true, false])
  expect(toast).toHaveBeenCalledWith(message)
})

it('closes the sheet and reloads when the outcome is unknown', async () => {
  const { host, server, sheet, log } = await pay()
  host.resolve(true)
  await flushPromises()
  server.reject(new RequestFailure('Bad gateway', 502))
  await flushPromises()
  expect([log, sheet.shown.value]).toEqual([['send 5', 'unknown', 'reload'], false])
})

// Once the request is out, leaving doesn't undo it: `booked` runs in all three cases, and changed
// entries no longer cause a message. Only the unmounted page skips the reload.
it.each([
  ['the user has left the page', ({ page }: Payment) => (announceLeaving(), page.unmount()), []],
  ['the user has left a page that is kept alive', () => announceLeaving(), ['reload']],
  ['the user has changed the entries', ({ amount }: Payment) => (amount.value = '500'), ['reload']],
])('runs `booked` but not `done` when %s since the request was sent', async (_when, leave, rest) => {
  const payment = await pay()
  payment.host.resolve(true)
  await flushPromises()
  leave(payment)
  payment.server.resolve('the result')
  await flushPromises()
  expect([payment.log, vi.mocked(toast).mock.calls]).toEqual([['send 5', 'booked', ...rest], []])
})

it('does not start after the page is unmounted', async () => {
  const { run, host, page, log } = await pay()
  page.unmount()
  // The first attempt gets its yes after the unmount, and the call below tries to start another.
  // Neither may log a step.
  host.resolve(true)
  await flushPromises()
  void run()
  await flushPromises()
  expect(log).toEqual([])
})
