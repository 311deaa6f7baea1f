import { expect, homeOf, pageSets, soon, test } from './phone'

for (const set of pageSets) {
  test(`${set} starts in a web view without module scripts`, async ({ phone, page }) => {
    // Such a web view skips the modules, and doesn't know `nomodule`.
    await page.route('**/index.html', async (route) => {
      const html = await (await route.fetch()).text()
      const body = html
        .replace(/type="module"|rel="modulepreload"/g, 'type="unknown"')
        .replace(/<script nomodule/g, '<script')
      await route.fulfill({ contentType: 'text/html', body })
    })
    // The browser lets a page that a test has written open no socket to this machine.
    await page.routeWebSocket(/\/stream\//, () => {})
    const scripts: string[] = []
    page.on('request', (request) => request.url().endsWith('.js') && scripts.push(request.url()))

    await phone.open(set, homeOf(set))
    await expect(page.locator('.page-header')).toHaveCSS('position', /sticky|fixed/)
    await soon(() => phone.requests.length).toBeGreaterThan(0)
    await expect(page.locator('.skeleton-bar:visible, .failed-state')).toHaveCount(0)
    expect(scripts.filter((address) => !address.includes('-legacy'))).toEqual([])
  })
}
