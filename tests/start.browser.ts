import type { Locator, Request } from '@playwright/test'
import { after, cachesFailedFiles, expect, homeOf, soon, test, user, type PageSet, type Phone } from './phone'

interface Start {
  /** Whether the page asks the host for the page arguments together with the user record, or only after it. */
  argsWithUser: boolean
  /** The fields of the user record and of the page arguments that are kept in local storage. */
  keeps: string[]
  /** The space that pages leave at the top for a status bar of 24 pixels. */
  inset: number
  /** The number of colours that the dark theme sets. Undefined if there is no dark theme. */
  darkColours?: number
}

const chat = ['msgType', 'toUid', 'toAddress']
const starts: Record<PageSet, Start> = {
  Tillbox: {
    argsWithUser: true,
    keeps: [...chat, 'address', 'isStreamer', 'nameColor', 'portrait', 'authentication', 'mpcBackupStatus'],
    inset: 34,
    darkColours: 53,
  },
  city: {
    argsWithUser: true,
    keeps: [...chat, 'address', 'cityId', 'mpcBackupStatus'],
    inset: 34,
    darkColours: 35,
  },
  invitation: {
    argsWithUser: false,
    keeps: ['groupId', 'groupName', 'groupNumPeople', 'groupPortrait', 'targetLang'],
    inset: 34,
    darkColours: 1,
  },
  lottery: { argsWithUser: false, keeps: [...chat, 'address'], inset: 24 },
  zurnswap: {
    argsWithUser: false,
    keeps: [...chat, 'address', 'inviteCode'],
    inset: 24,
    darkColours: 2,
  },
  redpacket: {
    argsWithUser: false,
    keeps: [...chat, 'address', 'conferenceId', 'memberCount'],
    inset: 34,
    darkColours: 51,
  },
}

const userRecord = {
  ...user,
  i18n: 'es',
  theme: 1,
  isStreamer: true,
  nameColor: '#38BDF8',
  portrait: 'https://pictures.example/lin.png',
  authentication: 'https://pictures.example/badge.png',
}
const pageArgs = {
  msgType: 2,
  toUid: 'G-204',
  toAddress: '0x00000000219ab540356cBB839Cbe05303d7705Fa',
  BarHeight: 24,
  mpcBackupStatus: 0,
  cityId: 12,
  groupId: 204,
  groupName: 'Río & Playa',
  groupNumPeople: 48,
  groupPortrait: 'https://pictures.example/group.png',
  targetLang: 'ms',
  conferenceId: 9,
  memberCount: 17,
}

const ofStart = /^(getToken|getApiAddress|getUserInfo|hideH5PageNavi|getPageArgs)\b/
const started = (phone: Phone) => soon(() => phone.events).toContain('getPageArgs answered')

for (const [set, start] of Object.entries(starts) as [PageSet, Start][]) {
  test.describe(set, () => {
    test('asks the host in order, and the server once token and address are known', async ({ phone }) => {
      await phone.remember({ authtoken: 'of-an-earlier-visit', apiBaseURL: 'https://earlier.example' })
      for (const [handler, answer] of Object.entries(phone.answers)) {
        if (ofStart.test(handler)) phone.answers[handler] = () => after(50, answer)
      }
      await phone.open(set, homeOf(set))
      await started(phone)

      const beforeAddress = ['getToken', 'getToken answered', 'getApiAddress', 'getApiAddress answered']
      expect(phone.events.slice(0, 4)).toEqual(beforeAddress)
      expect(phone.events.filter((event) => ofStart.test(event))).toEqual([
        ...beforeAddress,
        'getUserInfo',
        'hideH5PageNavi',
        ...(start.argsWithUser ? ['getPageArgs', 'getUserInfo answered'] : ['getUserInfo answered', 'getPageArgs']),
        'getPageArgs answered',
      ])
      await soon(() => phone.requests.length).toBeGreaterThan(0)
      for (const request of phone.requests) expect(request.headers()).toHaveProperty('authtoken', phone.token)
    })

    test('takes session, language, theme and arguments from the host', async ({ phone }) => {
      const renewed = `${phone.token}-renewed`
      phone.answers.getUserInfo = { ...userRecord, token: renewed }
      phone.answers.getPageArgs = pageArgs
      await phone.open(set, homeOf(set))
      await started(phone)

      const answered: Record<string, unknown> = { ...userRecord, ...pageArgs }
      const kept = Object.fromEntries(start.keeps.map((key) => [key, String(answered[key])]))
      await soon(() => phone.storage()).toEqual({ authtoken: renewed, meUid: user.uid, i18n: 'es', ...kept })
      await soon(() => phone.language()).toBe('es')

      const state = await phone.mainState()
      expect(state.BarHeight).toBe(start.inset)
      expect((await phone.backButton.boundingBox())?.y).toBeGreaterThanOrEqual(pageArgs.BarHeight)
      if (set !== 'invitation' && !start.keeps.includes('mpcBackupStatus')) expect(state.mpcBackupStatus).toBe('0')
      expect(state.isdark ?? false).toBe(start.darkColours !== undefined)
      const { dark, colours } = await phone.page.evaluate(() => ({
        dark: document.documentElement.classList.contains('dark'),
        colours: [...document.documentElement.style].filter((name) => name.startsWith('--')).length,
      }))
      expect({ dark, colours }).toEqual({ dark: start.darkColours !== undefined, colours: start.darkColours ?? 0 })
    })

    test('starts with the least that a host may answer', async ({ phone }) => {
      phone.answers.getUserInfo = { uid: user.uid, i18n: 'ms' }
      phone.answers.getPageArgs = null
      await phone.open(set, homeOf(set))
      await started(phone)

      await soon(() => phone.storage()).toMatchObject({
        authtoken: phone.token,
        // Missing fields are stored as a text that is neither empty nor a number. Pages treat such a text as missing.
        ...(start.keeps.includes('msgType') && { msgType: expect.stringMatching(/^\D+$/) }),
        ...(start.keeps.includes('address') && { address: '' }),
        ...(start.keeps.includes('authentication') && { authentication: '' }),
        ...(start.keeps.includes('mpcBackupStatus') && { mpcBackupStatus: '1' }),
      })
      const { isdark, BarHeight } = await phone.mainState()
      expect({ dark: isdark ?? false, BarHeight }).toEqual({ dark: false, BarHeight: start.inset - 24 })
      await expect(phone.backButton).toBeVisible()
    })
  })
}

test('the page still starts if files fail to load at first', async ({ phone, page }) => {
  // If the browser remembers failed files, the page reloads and asks the host again. So count only the calls since the
  // last load.
  if (cachesFailedFiles(page))
    page.on('request', (request) => request.isNavigationRequest() && (phone.calls.length = 0))
  /** Opens the page while files fail to load. Each file that matches `files` fails the given number of times. */
  async function openWithout(files: RegExp, times: number) {
    const failures: Record<string, number> = {}
    await page.route(files, (route) => {
      const address = route.request().url()
      failures[address] = (failures[address] ?? 0) + 1
      return failures[address] > times ? route.continue() : route.fulfill({ status: 503 })
    })
    await phone.open('redpacket')
    await expect(page.getByRole('button', { name: 'Generate Lucky Box' })).toBeVisible()
    expect(phone.count('getToken')).toBe(1)
    await page.unroute(files)
  }

  await openWithout(/chooseBuild/, 1)
  await openWithout(/assets\/(?!chooseBuild)/, 1)
  // If the entry file fails to load, the page has to reload.
  await openWithout(/assets\/index/, cachesFailedFiles(page) ? 1 : 3)
  // There must be no preload links: iPhones never retry a file that has failed to load through one.
  await expect(page.locator('link[rel*=preload]')).toHaveCount(0)
  phone.problems.length = 0
})

// These page sets show an error message if the start fails.
for (const set of ['Tillbox', 'zurnswap', 'invitation'] as const) {
  test(`${set} reloads if its texts fail to load, and shows an error in the user’s language if they fail again`, async ({
    phone,
    page,
  }) => {
    phone.answers.getUserInfo = { ...user, i18n: 'es' }
    const reload = page.getByRole('button', { name: 'Recargar' })
    /**
     * Opens the page. Its texts fail to load in the first `failingLoads` loads of the page. Resolves to the number of loads
     * until `shown` is visible.
     */
    async function open(failingLoads: number, shown: Locator) {
      let loads = 0
      const count = (request: Request) => void (request.isNavigationRequest() && loads++)
      page.on('request', count)
      await page.route(/assets\/e[ns]-/, (route) => (loads > failingLoads ? route.continue() : route.abort()))
      await phone.open(set)
      await expect(shown).toBeVisible()
      page.off('request', count)
      await page.unrouteAll()
      return loads
    }

    expect(await open(1, page.locator('main'))).toBe(2)
    // Clear the session storage, as in a new web view.
    await page.evaluate(() => sessionStorage.clear())
    expect(await open(9, reload)).toBe(2)
    await expect(page.getByText('Error de red, inténtalo de nuevo más tarde')).toBeVisible()
    await reload.click()
    await expect(page.locator('main')).toBeVisible()
    phone.problems.length = 0
  })
}
