import { expect, homeOf, pageSets, soon, test, type PageSet, type Phone } from './phone'

/** Opens a home, and tells which scripts it took, but for the one that chooses among the two builds. */
async function scriptsOf(phone: Phone, set: PageSet) {
  const { page } = phone
  const scripts: string[] = []
  page.on('request', (request) => request.url().endsWith('.js') && scripts.push(request.url()))
  await phone.open(set, homeOf(set))
  await expect(page.locator('.page-header')).toHaveCSS('position', /sticky|fixed/)
  await soon(() => phone.requests.length).toBeGreaterThan(0)
  await expect(page.locator('.skeleton-bar:visible, .failed-state')).toHaveCount(0)
  return scripts.filter((address) => !address.includes('/chooseBuild-'))
}

for (const set of pageSets) {
  test(`${set} starts in web views of 2020, from the build for them alone`, async ({ phone, page }) => {
    await page.addInitScript(() => {
      const supports = CSS.supports.bind(CSS) as (...condition: string[]) => boolean
      CSS.supports = (...condition: string[]) => condition[0] !== 'aspect-ratio' && supports(...condition)
    })
    // They don't know this condition, so that it never holds.
    await page.emulateMedia({ forcedColors: 'active' })
    const scripts = await scriptsOf(phone, set)
    expect(scripts.filter((address) => !address.includes('-legacy'))).toEqual([])
  })
}

test('web views of 2021 need nothing of the build for older ones', async ({ phone, page }) => {
  await page.addInitScript(() => {
    for (const name of ['at', 'findLast', 'toSorted']) Reflect.deleteProperty(Array.prototype, name)
    Reflect.deleteProperty(Object, 'hasOwn')
    Reflect.deleteProperty(window, 'structuredClone')
  })
  const scripts = await scriptsOf(phone, 'Tillbox')
  expect(scripts.filter((address) => address.includes('-legacy'))).toEqual([])
})
