/*
 * Checks how a failed request reaches the user: as a toast, as the failed state within the page,
 * or not at all. Requests go through real API clients to a stubbed `fetch`, whose answers depend
 * on the shared `isClosed` unless a test brings a stub of its own. `openPage` mounts a page with a
 * record and an action, and `shownTexts` then reads from the document what the user would see. The
 * order of the calls within a test matters, since it decides which message comes first.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { computed, h } from 'vue'
import { useAction } from '../action/useAction'
import { useRecord } from '../composables/useRecord'
import { useRepeatedRequest } from '../composables/useRepeatedRequest'
import FailedState from '../controls/FailedState.vue'
import { controlTexts } from '../i18n/controlTexts'
import { createApiClient, createUseApi } from '../server/createApiClient'
import { holderEndpoints } from '../server/endpoints'
import { quietly, resultOf } from '../server/results'
import { shellKey } from '../shell'
import { hideToast, toast } from './toast'

const client = createApiClient({
  baseURL: '',
  silentCodes: [13],
  messageTime: 50,
  textsReady: async () => {},
  noReplyText: () => 'Network error',
})
client.open()
const { get } = holderEndpoints(createUseApi(client))
const texts = controlTexts('en')

/**
 * The stub reads this at each request, so a test can load a record first and then let the next
 * requests fail.
 */
let isClosed: boolean
// Emptying the body removes the pages and toasts of the test before, which `shownTexts` would
// otherwise find too. Stubbing `fetch` again replaces any stub that a test has put in its place.
beforeEach(() => {
  document.body.innerHTML = ''
  isClosed = true
  vi.stubGlobal('fetch', async (address: string) =>
    Response.json(
      isClosed && address !== '/coin'
        ? { code: 5, message: address === '/sum' ? 'Closed' : 'Not yet' }
        : { code: 0, result: 1 },
    ),
  )
})

/** A page with an action, and with a record that takes two requests, of which the second one fails. */
function openPage() {
  // `/coin` always succeeds with 1, which is truthy, so `/sum` is requested next. The record thus
  // fails only after a first request has gone well, and later than a single request sent at the
  // same time.
  const record = useRecord(async () => (await resultOf(get('/coin')())) && resultOf(get('/sum')()))
  // `setup` assigns this while `mount` runs, so it is set before `openPage` returns it.
  let run!: () => Promise<void>
  const page = {
    setup() {
      run = useAction({ send: get('/sum') }).run
      // The failed state needs a failure and no record. If a reload fails while an old record is
      // there, the page itself shows nothing of it.
      return () => record.failed.value && !record.record.value && h(FailedState)
    },
  }
  // `shownTexts` searches the whole document, so the page has to be attached to it.
  mount(page, { attachTo: document.body, global: { provide: { [shellKey]: { texts: computed(() => texts) } } } })
  return { ...record, run }
}

async function shownTexts() {
  // Gives the stubbed answers and the rendering that follows them time to finish. Tests may
  // therefore start a request without awaiting it.
  await new Promise((resolve) => setTimeout(resolve, 10))
  const textsOf = (selector: string) => Array.from(document.querySelectorAll(selector), (found) => found.textContent)
  return { toasts: textsOf('.toast'), states: textsOf('.failed-state p') }
}

// Both requests are refused with "Closed", but the failed state already says so, and a toast would
// repeat it.
it('shows the reason only in the failed state, even if other requests fail for the same reason', async () => {
  const { reload } = openPage()
  void reload()
  void get('/sum')()
  expect(await shownTexts()).toEqual({ toasts: [], states: ['Closed'] })
})

it('shows a toast if the old record stays', async () => {
  const { reload } = openPage()
  // Lets the first reload succeed, so that the second one fails with a record on the page.
  isClosed = false
  await reload()
  isClosed = true
  await reload()
  expect(await shownTexts()).toEqual({ toasts: ['Closed'], states: [] })
})

it('shows a toast after a tap, even if a failed state says the same', async () => {
  const { reload, run } = openPage()
  await reload()
  await shownTexts()
  await run()
  expect(await shownTexts()).toEqual({ toasts: ['Closed'], states: ['Closed'] })
})

// Here the toast comes first, from a request that no tap has started, and it has to go once the
// page says the same.
it('hides the toast when a failed state with the same reason appears later', async () => {
  const { reload } = openPage()
  await get('/sum')()
  expect(await shownTexts()).toEqual({ toasts: ['Closed'], states: [] })
  void reload()
  expect(await shownTexts()).toEqual({ toasts: [], states: ['Closed'] })
})

it('shows a single text if several requests are refused at once', async () => {
  const { reload } = openPage()
  // This is refused with "Not yet" while the record is still waiting for `/coin`. Even so, only
  // the reason in the failed state remains.
  void get('/other')()
  void reload()
  expect(await shownTexts()).toEqual({ toasts: [], states: ['Closed'] })
  // The two reasons differ, and the test leaves open which one is shown, as long as there is just
  // one toast.
  void get('/sum')()
  void get('/other')()
  expect((await shownTexts()).toasts).toHaveLength(1)
})

// A reason from the server wins over the page's own toast. Without any answer, the client has only
// its general "Network error", and the page's words win over that.
it.each([
  ['the reason of the server', 'Closed', () => Promise.resolve(Response.json({ code: 5, message: 'Closed' }))],
  ['the words of the page', 'No picture', () => Promise.reject(new TypeError('Failed to fetch'))],
])('shows %s if the page has a toast of its own', async (_which, text, answer) => {
  vi.stubGlobal('fetch', answer)
  await resultOf(get('/sum')()).catch(() => toast('No picture'))
  expect((await shownTexts()).toasts).toEqual([text])
})

// Nothing is touched between the success and the failure, so the user may not have read "Sent"
// yet.
it.each([
  ['can’t load', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['is refused', async () => Response.json({ code: 5, message: 'Closed' })],
])('keeps the toast of a success if the page %s afterwards', async (_trouble, answer) => {
  vi.stubGlobal('fetch', answer)
  toast('Sent')
  await resultOf(get('/sum')()).catch(() => {})
  expect((await shownTexts()).toasts).toEqual(['Sent'])
})

it('tells of a failure if the user has gone on since the visible toast', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  toast('Copied')
  // Stands for the user touching the screen, which is the only difference from the test before:
  // now the failure may replace the older toast.
  dispatchEvent(new Event('touchstart'))
  await get('/sum')().catch(() => {})
  expect((await shownTexts()).toasts).toEqual(['Network error'])
})

it('keeps the reason of a refused tap visible, even if the page then fails to load', async () => {
  const { reload, run } = openPage()
  await run()
  void reload()
  // Waits longer than the client's `messageTime` of 50, so that a toast kept only for that time
  // would be noticed.
  await new Promise((resolve) => setTimeout(resolve, 60))
  expect(await shownTexts()).toEqual({ toasts: ['Closed'], states: ['Closed'] })
})

it('tells the reason of a refused tap, also if the client only has general words for it', async () => {
  const general = createApiClient({
    baseURL: '',
    silentCodes: [],
    textsReady: async () => {},
    noReplyText: () => 'Network error',
    ownFailureText: true,
  })
  general.open()
  // The status 400 makes this a failed HTTP response, but its body still carries the server's
  // reason.
  vi.stubGlobal('fetch', async () => Response.json({ code: 5, message: 'Closed' }, { status: 400 }))
  let run!: () => Promise<void>
  const send = holderEndpoints(createUseApi(general)).get('/sum')
  const page = { setup: () => ((run = useAction({ send }).run), () => null) }
  mount(page, { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } })
  await run()
  expect((await shownTexts()).toasts).toEqual(['Closed'])
})

it('shows the failure of a repeated request once, and again when the user reloads', async () => {
  let restart!: () => Promise<void>
  const page = mount({
    setup() {
      restart = useRepeatedRequest(() => resultOf(get('/sum')()), { every: 5 }).restart
      return () => null
    },
  })
  expect((await shownTexts()).toasts).toEqual(['Closed'])
  // Removes the first toast, so that one found later must come from a newer request.
  hideToast('Closed')
  // With `every: 5`, this leaves room for several more failures, none of which may show the toast
  // again.
  await new Promise((resolve) => setTimeout(resolve, 40))
  expect((await shownTexts()).toasts).toEqual([])
  await restart()
  expect((await shownTexts()).toasts).toEqual(['Closed'])
  page.unmount()
})

it('shows a toast if a quiet reload replaces one that the user has asked for', async () => {
  const { reload, reloadQuietly } = openPage()
  isClosed = false
  await reload()
  isClosed = true
  // Not awaited, so that the quiet reload starts while this one is still running. The user has
  // asked for this one and must still learn that it failed.
  void reload()
  await reloadQuietly()
  expect(await shownTexts()).toEqual({ toasts: ['Closed'], states: [] })
})

it('shows nothing for quiet requests', async () => {
  const { reload, reloadQuietly } = openPage()
  isClosed = false
  await reload()
  isClosed = true
  // The record from the first reload rules out the failed state, so a failure could only show as a
  // toast. The `catch` keeps the expected rejection from failing the test.
  await Promise.all([reloadQuietly(), quietly(get('/sum')()).catch(flushPromises)])
  expect(await shownTexts()).toEqual({ toasts: [], states: [] })
})
