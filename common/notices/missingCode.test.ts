/*
 * Checks what happens when a piece of the page's code can't be loaded: a toast, a question before
 * a reload, or a single reload without a question. The stubbed `fetch` stands in for the web host,
 * and the `load` argument for the second try. The tests share the `reload` mock, so its calls are
 * cleared after each of them.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { controlTexts } from '../i18n/controlTexts'
import { question } from './askUser'
import { handleMissingCode, reloadOnce } from './missingCode'

const texts = controlTexts('en')
const reload = vi.spyOn(location, 'reload').mockImplementation(() => {})
afterEach(() => vi.clearAllMocks())

const succeed = () => Promise.resolve({ ok: true })
const fail = () => Promise.reject(new TypeError('Failed to fetch'))

it.each([
  ['the network is down', fail, fail],
  ['the code loads at the second try', succeed, succeed],
])('shows a toast and offers no reload if %s', async (_name, host, load) => {
  vi.stubGlobal('fetch', host)
  await handleMissingCode(load, texts)
  expect(document.querySelector('.toast')?.textContent).toBe(texts.offline)
  expect(question.value?.answer).toBeUndefined()
  document.querySelector('.toast')?.remove()
})

it.each([true, false])('asks before it reloads a page whose code has been removed by an update: %s', async (yes) => {
  vi.stubGlobal('fetch', succeed)
  const handled = handleMissingCode(fail, texts)
  const answer = await vi.waitUntil(() => question.value?.answer)
  expect(reload).not.toHaveBeenCalled()
  answer(yes)
  await handled
  expect(reload).toHaveBeenCalledTimes(yes ? 1 : 0)
})

it('reloads a blank page once without asking, if the web host answers', async () => {
  const outcomes = []
  // The rounds share the time kept in `sessionStorage`. The first two reload nothing and store no
  // time, so the third can reload. The fourth comes less than 300,000 ms later, and the count
  // stays at 1.
  for (const [ok, isBlank] of [
    [false, true],
    [true, false],
    [true, true],
    [true, true],
  ]) {
    vi.stubGlobal('fetch', () => Promise.resolve({ ok }))
    outcomes.push([await reloadOnce(() => isBlank), reload.mock.calls.length])
  }
  expect(outcomes).toEqual([
    [false, 0],
    [false, 0],
    [true, 1],
    [false, 1],
  ])
})
