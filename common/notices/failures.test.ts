import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { computed, h } from 'vue'
import { useAction } from '../action/useAction'
import { useRecord } from '../composables/useRecord'
import FailedState from '../controls/FailedState.vue'
import { controlTexts } from '../i18n/controlTexts'
import { createApiClient, createUseApi } from '../server/createApiClient'
import { holderEndpoints } from '../server/endpoints'
import { quietly, resultOf } from '../server/results'
import { shellKey } from '../shell'
import { toast } from './toast'

const client = createApiClient({
  baseURL: '',
  silentCodes: [13],
  textsReady: async () => {},
  noReplyText: () => 'Network error',
})
client.open()
const { get } = holderEndpoints(createUseApi(client))
const texts = controlTexts('en')

let isClosed: boolean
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

/** A page with a record whose load makes two requests, of which the second one fails, and with an action. */
function openPage() {
  const record = useRecord(async () => (await resultOf(get('/coin')())) && resultOf(get('/sum')()))
  let run!: () => Promise<void>
  const page = {
    setup() {
      run = useAction({ send: get('/sum') }).run
      return () => record.failed.value && !record.record.value && h(FailedState)
    },
  }
  mount(page, { attachTo: document.body, global: { provide: { [shellKey]: { texts: computed(() => texts) } } } })
  return { ...record, run }
}

async function said() {
  await new Promise((resolve) => setTimeout(resolve, 10))
  const textsOf = (selector: string) => Array.from(document.querySelectorAll(selector), (found) => found.textContent)
  return { toasts: textsOf('.toast'), states: textsOf('.failed-state p') }
}

it('is said by the failed state alone, whatever else fails for the same reason', async () => {
  const { reload } = openPage()
  void reload()
  void get('/sum')()
  expect(await said()).toEqual({ toasts: [], states: ['Closed'] })
})

it('is said by a toast where the old record stays', async () => {
  const { reload } = openPage()
  isClosed = false
  await reload()
  isClosed = true
  await reload()
  expect(await said()).toEqual({ toasts: ['Closed'], states: [] })
})

it('is said by a toast after a tap, also beside a failed state that says the same', async () => {
  const { reload, run } = openPage()
  await reload()
  await said()
  await run()
  expect(await said()).toEqual({ toasts: ['Closed'], states: ['Closed'] })
})

it('moves from the toast to a failed state that comes later', async () => {
  const { reload } = openPage()
  await get('/sum')()
  expect(await said()).toEqual({ toasts: ['Closed'], states: [] })
  void reload()
  expect(await said()).toEqual({ toasts: [], states: ['Closed'] })
})

it('is said once where several requests are refused at the same moment', async () => {
  const { reload } = openPage()
  void get('/other')()
  void reload()
  expect(await said()).toEqual({ toasts: [], states: ['Closed'] })
  void get('/sum')()
  void get('/other')()
  expect((await said()).toasts).toHaveLength(1)
})

it.each([
  ['the reason of the server', 'Closed', () => Promise.resolve(Response.json({ code: 5, message: 'Closed' }))],
  ['the words of the page', 'No picture', () => Promise.reject(new TypeError('Failed to fetch'))],
])('a failure that the page has words for is told in %s', async (_which, text, answer) => {
  vi.stubGlobal('fetch', answer)
  await resultOf(get('/sum')()).catch(() => toast('No picture'))
  expect((await said()).toasts).toEqual([text])
})

it('is said where a load that nobody asked for overtakes the one that the user has asked for', async () => {
  const { reload, reloadQuietly } = openPage()
  isClosed = false
  await reload()
  isClosed = true
  void reload()
  await reloadQuietly()
  expect(await said()).toEqual({ toasts: ['Closed'], states: [] })
})

it('is not said where nobody has asked', async () => {
  const { reload, reloadQuietly } = openPage()
  isClosed = false
  await reload()
  isClosed = true
  await Promise.all([reloadQuietly(), quietly(get('/sum')()).catch(flushPromises)])
  expect(await said()).toEqual({ toasts: [], states: [] })
})
