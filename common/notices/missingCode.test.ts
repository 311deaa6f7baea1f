import { afterEach, expect, it, vi } from 'vitest'
import { controlTexts } from '../i18n/controlTexts'
import { question } from './askUser'
import { loadAnewOnce, tellOfMissingCode } from './missingCode'

const texts = controlTexts('en')
const reload = vi.spyOn(location, 'reload').mockImplementation(() => {})
afterEach(() => vi.clearAllMocks())

const there = () => Promise.resolve({ ok: true })
const gone = () => Promise.reject(new TypeError('Failed to fetch'))

it.each([
  ['the network is down', gone, gone],
  ['the network is back', there, there],
])('offers no reload when %s', async (_name, host, load) => {
  vi.stubGlobal('fetch', host)
  await tellOfMissingCode(load, texts)
  expect(document.querySelector('.toast')?.textContent).toBe(texts.offline)
  expect(question.value?.answer).toBeUndefined()
  document.querySelector('.toast')?.remove()
})

it.each([true, false])('reloads a page that an update has overtaken only when the user wants it: %s', async (yes) => {
  vi.stubGlobal('fetch', there)
  const told = tellOfMissingCode(gone, texts)
  const answer = await vi.waitUntil(() => question.value?.answer)
  expect(reload).not.toHaveBeenCalled()
  answer(yes)
  await told
  expect(reload).toHaveBeenCalledTimes(yes ? 1 : 0)
})

it('loads a page anew by itself once, while it still shows nothing and the web host has one', async () => {
  const outcomes = []
  for (const [ok, isBlank] of [
    [false, true],
    [true, false],
    [true, true],
    [true, true],
  ]) {
    vi.stubGlobal('fetch', () => Promise.resolve({ ok }))
    outcomes.push([await loadAnewOnce(() => isBlank), reload.mock.calls.length])
  }
  expect(outcomes).toEqual([
    [false, 0],
    [false, 0],
    [true, 1],
    [false, 1],
  ])
})
