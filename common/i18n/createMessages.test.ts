/*
 * Tests how texts are looked up, filled and replaced by English ones, with small tables behind
 * loaders that resolve or reject. Texts are read only after `ready` or `setLanguage` has resolved,
 * since tables load on demand. `setLanguage` also writes to `document`, so a DOM is needed.
 */
import { expect, it } from 'vitest'
import { createMessages } from './createMessages'

const en = {
  minutesAgo: '{data} minutes ago',
  'Level Lv.num': 'Level {num}',
  exchange: {
    ratio: 'Ratio: { exchangeRate }%',
    "refund upon canceling 'like'": 'Refund: like | @home',
  },
}
const zh: typeof en = { ...en, minutesAgo: '{data} 分鐘前' }

function messages(startLanguage = 'en') {
  return createMessages<typeof en>({
    tables: {
      en: () => Promise.resolve({ default: en }),
      zh: () => Promise.resolve({ default: zh }),
      es: () => Promise.reject(new Error('offline')),
    },
    startLanguage,
  })
}

it('finds keys with dots, spaces and quotes, fills placeholders and changes nothing else', async () => {
  const { t, ready } = messages()
  await ready()
  expect(t('minutesAgo', { data: 10, other: 1 })).toBe('10 minutes ago')
  expect(t('minutesAgo')).toBe(' minutes ago')
  expect(t('exchange.ratio', { exchangeRate: 5 })).toBe('Ratio: 5%')
  expect(t("exchange.refund upon canceling 'like'")).toBe('Refund: like | @home')
  // The part before the first dot, "Level Lv", isn't a namespace here, so the whole key is looked
  // up instead.
  expect(t('Level Lv.num', { num: 3 })).toBe('Level 3')
  expect(t('没有{num}' as never, { num: 1 })).toBe('没有{num}')
})

it('uses the user’s language, or the start language if that has no table', async () => {
  const { t, language, setLanguage } = messages()
  await setLanguage('zh')
  expect([t('minutesAgo', { data: 3 }), language()]).toEqual(['3 分鐘前', 'zh'])
  // There is no French table, so the start language supplies the text, but `language()` still
  // reports the code that was set.
  await setLanguage('fr')
  expect([t('minutesAgo', { data: 3 }), language()]).toEqual(['3 minutes ago', 'fr'])
})

it.each(['fr', 'es'])(
  'shows English texts for %s, whose table is missing or fails to load, on the next visit too',
  async (code) => {
    const first = messages()
    await first.setLanguage(code)
    // 'fr' is replaced by 'en' at once, while 'es' has a loader and turns to English only when
    // that rejects.
    const next = messages(code)
    await next.ready()
    expect([first, next].map(({ t }) => t('minutesAgo', { data: 3 }))).toEqual(['3 minutes ago', '3 minutes ago'])
  },
)
