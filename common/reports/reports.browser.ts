import { execFileSync } from 'node:child_process'
import { rmSync } from 'node:fs'
import { inflateSync } from 'node:zlib'
import { expect, soon, test, user, type PageSet } from '#tests/phone'

/** The wallet page set is built again into this folder, with an endpoint for reports. */
const folder = 'reported'
const collector = 'collector.example'

test.beforeAll(() => {
  test.setTimeout(180_000)
  execFileSync(process.execPath, ['scripts/buildPageSet.js', 'Tillbox', '--quick', folder], {
    env: { ...process.env, VITE_REPORTS_ENDPOINT: `https://key@${collector}/1` },
  })
})
test.afterAll(() => rmSync(`dist/${folder}`, { recursive: true }))

/** Decodes a report. The events of a recording are compressed and at its end. */
function textOf(report: Buffer) {
  const start = report.indexOf('789c', 0, 'hex')
  return start < 0 ? String(report) : String(report.subarray(0, start)) + String(inflateSync(report.subarray(start)))
}

interface Recorded {
  type: number
  data: Record<string, unknown>
}

/** The `type` of recorded events that say what has changed on the page. */
const CHANGE = 3
/**
 * The fields of a recorded change that must be lists, since players loop over them. The keys are the recorder's numbers for
 * the kinds of changes.
 */
const LISTS: Record<number, string[]> = {
  0: ['texts', 'attributes', 'removes', 'adds'],
  1: ['positions'],
  6: ['positions'],
  14: ['ranges'],
}

const changesIn = (reports: string[]) =>
  reports
    .filter((report) => report.includes('"type":"replay_recording"'))
    .flatMap((report): Recorded[] => JSON.parse(report.slice(report.lastIndexOf('\n') + 1)))
    .filter(({ type }) => type === CHANGE)

test('reports have the page and the error, but no data of the user', async ({ phone, page }) => {
  const order = 'RM739204181037'
  const card = '6217001234567890123'
  const bank = 'Bank of Penang'
  const reports: string[] = []
  const reportWith = (words: string) => reports.find((report) => report.includes(words)) ?? ''
  await page.route(`https://${collector}/**`, (route) => {
    reports.push(textOf(route.request().postDataBuffer()!))
    return route.fulfill({ json: {}, headers: { 'access-control-allow-origin': '*' } })
  })
  // Pages send only one in ten reports, chosen at random. Make sure that they send all of them here.
  await page.addInitScript(() => {
    const { random } = Math
    Math.random = () => random() / 10
  })

  phone.answers.getPageArgs = { goRemitPageId: order }
  phone.answers.getClipboardValue = card
  await phone.open(folder as PageSet)
  await expect(page.locator('img[src*=receipt]').first()).toBeVisible()
  await page.evaluate(() => void setTimeout(() => Promise.reject(new Error('the first page fails'))))

  // This error may happen before the client is loaded.
  await phone.navTo('/IdentityEntry/addWitFun', { type: '2', to: user.address })
  await soon(() => reportWith('the first page fails')).toContain('"transaction":"/remittance/detail"')

  // By now, the client is loaded, and records what the user types.
  await page.getByLabel('Bank Name').fill(bank)
  await page.getByLabel('Card number').evaluate((field) =>
    Object.defineProperty(field, 'value', {
      set() {
        throw new Error('a field fails')
      },
    }),
  )
  await page.getByRole('button', { name: 'Paste' }).first().click()

  await soon(() => reportWith('a field fails')).toContain('"transaction":"/IdentityEntry/addWitFun"')
  await soon(() => reportWith('auto.pageload.vue')).toContain('"name":"/remittance/detail"')
  await soon(() => reportWith(`"text":"${'*'.repeat(bank.length)}"`)).toContain('#/IdentityEntry/addWitFun')
  const all = reports.join('\n')
  for (const secret of [order, card, bank, 'receipt', user.address, phone.token, 'propsData'])
    expect(all).not.toContain(secret)
  expect(all).not.toMatch(/\?\w+=/)
  const lists = changesIn(reports).flatMap(({ data }) => LISTS[Number(data.source)]?.map((name) => data[name]) ?? [])
  expect(lists.filter((list) => !Array.isArray(list))).toEqual([])
  phone.problems.length = 0
})
