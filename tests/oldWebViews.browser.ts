import { expect, homeOf, pageSets, soon, test, type PageSet, type Phone } from './phone'

/** Opens the home of a page set. Returns the scripts that it loads, except those named in the HTML. */
async function scriptsOf(phone: Phone, set: PageSet) {
  const { page } = phone
  const scripts: string[] = []
  page.on('request', (request) => request.url().endsWith('.js') && scripts.push(request.url()))
  await phone.open(set, homeOf(set))
  await expect(page.locator('.page-header')).toHaveCSS('position', /sticky|fixed/)
  await soon(() => phone.requests.length).toBeGreaterThan(0)
  await expect(page.locator('.skeleton-bar:visible, .failed-state')).toHaveCount(0)
  const html = await (await page.request.get(page.url())).text()
  return scripts.filter((address) => !html.includes(`src="./assets/${address.split('/').pop()}"`))
}

for (const set of pageSets) {
  test(`${set} starts in web views of 2020, and loads only the build for old web views`, async ({ phone, page }) => {
    await page.addInitScript(() => {
      const supports = CSS.supports.bind(CSS)
      CSS.supports = (condition: string) => !condition.includes('aspect-ratio') && supports(condition)
    })
    const scripts = await scriptsOf(phone, set)
    expect(scripts.filter((address) => !address.includes('-legacy'))).toEqual([])
    expect(phone.count('getToken')).toBe(1)
    phone.problems.splice(0).forEach((problem) => expect(problem).toContain('takes the old build'))
  })
}

test('web views of 2021 load nothing of the build for old web views', async ({ phone, page }) => {
  await page.addInitScript(() => {
    for (const name of ['at', 'findLast', 'toSorted']) Reflect.deleteProperty(Array.prototype, name)
    Reflect.deleteProperty(Object, 'hasOwn')
    Reflect.deleteProperty(window, 'structuredClone')
  })
  const scripts = await scriptsOf(phone, 'Tillbox')
  expect(scripts.filter((address) => address.includes('-legacy'))).toEqual([])
})
