import { expect as expectSoon, test as base, type Page, type Request } from '@playwright/test'

/**
 * The test phone. It installs a host in the page, answers as the test defines, and records what the page asks of host
 * and server. It doesn't use the simulator's host. So if one of the two hosts behaves wrongly, the pages fail with the
 * other one.
 */

/** Playwright's `expect` with a long timeout, since many tests share the machine. */
export const expect = expectSoon.configure({ timeout: 15_000 })

/** Polls a value until it meets the expectation: `await soon(() => phone.count('verify')).toBe(1)`. */
export const soon = <T>(value: () => T | Promise<T>) => expect.poll(value, { intervals: [10, 20, 50, 100] })

export type PageSet = 'Tillbox' | 'redpacket' | 'lottery' | 'zurnswap' | 'city' | 'invitation'
export const pageSets: PageSet[] = ['Tillbox', 'redpacket', 'lottery', 'zurnswap', 'city', 'invitation']

/**
 * The route at which a page set shows a page even without page arguments. Only City needs one, since it has no home page.
 */
export const homeOf = (set: PageSet) => (set === 'city' ? '/city' : '')

export type Platform = 'android' | 'ios'
export const platforms: Platform[] = ['android', 'ios']

const userAgents: Record<Platform, string> = {
  android:
    'Mozilla/5.0 (Linux; Android 14; SM-A546B; wv) AppleWebKit/537.36 (KHTML, like Gecko) ' +
    'Version/4.0 Chrome/126.0.6478.134 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
}

const handlers = `
  getToken getApiAddress getUserInfo hideH5PageNavi getPageArgs
  getUserInfos getUserInfosUpdate getGroupInfos getGroupInfoByID getUserByGroup showGroup
  verify backupMpc openBanView checkGas
  withdrawal exchangeToken getBalance getRPC getuserAddress getUserWalletInfo getNodeByChain checkoutNode
  rechargeBrixFromWallet getBookAddress
  goRecharge goWithdrawByCoinType transfer goBrixaccount goYaroAssetPage goVemmbill goFrozenAssetsDetail
  goToLotteryBill goYaroRankDetail toNoFee goInvite openUser openLive goColumn goGiftBusiness goGroupChatPage
  joinGroupChat goMyMeeting badgeGoToBrix goToEnvelope completeTask lotteryTask showBuyEnvelopes giveGiftArticle
  articleGiftRecords ChangeLanguage
  goToZurnSwap billToZurnSwapDetail billToRedPacketDetail billToLuckyBoxDetail goToLucky3Exchange goUSDTFinanceOrder
  goUSDTFinanceOverview goUSDTFinanceJoin goCityDetail goApplyCity goFollowCity
  announcementShare shareArticle invitationPoster shareInviteCode badgeShareByCertType badgeShareByInviteCode
  mybadgeChanged envelopeShare gachaShare lotteryShare lotterySquareShare lucky3Share rankRewardShare
  rankDayRewardShare rankMonthRewardShare swapSharePopup swapShareToYaro shareJieLongRoom shareJieLongRoomByChat
  sendRedPacketMsg setRedPacket sendLuckyBoxMsg changeRedPacketStatus
  getClipboardValue openUrl contactCustomer closeH5PageOnApp
`
  .trim()
  .split(/\s+/)

/**
 * The functions that an Android host calls with its answers, by handler. All other functions have the same name as their
 * handler.
 */
const replyNames: Record<string, string> = {
  getUserInfo: 'userInfoCallBack',
  getPageArgs: 'PageArgsCallBack',
  verify: 'verifyCallBack',
  getuserAddress: 'getuserAddressCallBack',
  getUserInfos: 'userInfosCallBack',
  getGroupInfoByID: 'GroupInfoCallBack',
}

type Ask = (handler: string, payload: unknown) => Promise<unknown>

declare global {
  interface Window {
    phoneAnswers: Ask
    phoneShown: string[]
    WVJBCallbacks?: ((bridge: unknown) => void)[]
  }
}

/** Runs in the page. Android injects an object with a method for each handler, and answers by calling global functions. */
function installAndroidHost({ handlers, replyNames }: { handlers: string[]; replyNames: Record<string, string> }) {
  const method =
    (handler: string) =>
    (...args: unknown[]) => {
      if (args.length > 1 || args.some((arg) => typeof arg !== 'string')) {
        throw new TypeError(`The host has no ${handler} for ${JSON.stringify(args)}`)
      }
      void window.phoneAnswers(handler, args[0]).then((answer) => {
        const reply: unknown = Reflect.get(window, replyNames[handler] ?? handler)
        if (typeof reply === 'function') reply(JSON.stringify(answer ?? null))
      })
    }
  const host = Object.fromEntries(handlers.map((handler) => [handler, method(handler)]))
  Object.assign(window, { WebViewJavascriptBridge: host })
}

/** Runs in the page. iOS injects its bridge after the page has opened a hidden frame at the handshake address. */
function installIosHost() {
  const bridge = {
    callHandler: (handler: string, payload: unknown, respond?: (answer: unknown) => void) => {
      void window.phoneAnswers(handler, payload).then((answer) => respond?.(answer))
    },
    registerHandler: () => {},
  }
  new MutationObserver((_, observer) => {
    if (!document.querySelector('iframe[src^="https://__bridge_loaded__"]')) return
    observer.disconnect()
    setTimeout(() => {
      Object.assign(window, { WebViewJavascriptBridge: bridge })
      const waiting = window.WVJBCallbacks ?? []
      delete window.WVJBCallbacks
      for (const ready of waiting) ready(bridge)
    })
  }).observe(document, { childList: true, subtree: true })
}

/** Runs in the page. Records every text that appears, so that tests don't miss short-lived toasts. */
function noteTexts() {
  window.phoneShown = []
  new MutationObserver((changes) => {
    for (const { target, addedNodes } of changes) {
      if (!document.body?.contains(target)) continue
      const nodes = addedNodes.length > 0 ? [...addedNodes] : [target]
      window.phoneShown.push(...nodes.map((node) => node.textContent ?? '').filter(Boolean))
    }
  }).observe(document, { childList: true, subtree: true, characterData: true })
}

/**
 * Runs in the page. Makes taps look as if the user had first read the button. Without this, payments that the host doesn't
 * confirm would ignore the taps, since tests tap at once.
 */
function readBeforeTaps() {
  Object.defineProperty(MouseEvent.prototype, 'timeStamp', { get: () => performance.now() + 2000 })
}

/**
 * Whether the browser remembers that a file failed to load, and doesn't request it again until the page is reloaded.
 * Chromium does so up to version 152.
 */
export const cachesFailedFiles = (page: Page) => parseInt(page.context().browser()?.version() ?? '') < 153

/** An answer that never comes. */
export const never = new Promise<never>(() => {})
/** Resolves to `answer` after a delay. */
export const after = <T>(ms: number, answer: T) => new Promise<T>((resolve) => setTimeout(resolve, ms, answer))

export const user = {
  uid: '10086421',
  i18n: 'en',
  address: '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed',
  nickname: 'Lin Yuehua',
  portrait: '',
  level: 6,
  inviteCode: 'YR86421',
}

/**
 * Returns the host's records of users, such as "User 42" for id 42. They are in reverse order, so that pages have to match
 * them by id.
 */
const userRows = (ids: (string | number)[]) =>
  ids
    .map(String)
    .map((uid) => (uid === user.uid ? user : { uid, nickname: `User ${uid}`, portrait: '', address: '', level: 1 }))
    .map((row) => ({ ...row, displayName: row.nickname, levol: row.level }))
    .reverse()

const groupRows = (ids: (string | number)[]) =>
  ids
    .map((groupId) => ({ groupId, groupName: `Group ${groupId}`, groupPortrait: '', groupCount: 20, isDao: 0 }))
    .reverse()

/** The parts of the page's Vue app that tests use: the router, to open pages without a link to tap, and the main store. */
interface PageApp {
  config: {
    globalProperties: {
      $router: {
        isReady: () => Promise<void>
        push: (to: { path: string; query: Record<string, string> }) => Promise<unknown>
      }
      $pinia: { state: { value: { main: MainState } }; _s: Map<string, { addpageStack: () => void }> }
    }
  }
}

interface MainState {
  pageStack: string[]
  BarHeight: number
  isdark?: boolean
  mpcBackupStatus?: string
}

declare global {
  interface Window {
    pageApp: () => PageApp['config']['globalProperties']
  }
}

function findPageApp() {
  window.pageApp = () => {
    const { __vue_app__: app } = document.querySelector('#app') as unknown as { __vue_app__: PageApp }
    return app.config.globalProperties
  }
}

export class Phone {
  readonly token = `session-${user.uid}-${Math.random().toString(36).slice(2)}`
  /**
   * The host's answers by handler: a value, a promise, or a function of the payload. Handlers that are missing here never
   * answer.
   */
  answers: Record<string, unknown>
  /** The page's calls to the host. Numbers are recorded as text, as Android receives them; "" means no payload. */
  readonly calls: { handler: string; payload: unknown }[] = []
  /** The page's requests to the server. */
  readonly requests: Request[] = []
  /**
   * The calls to the host, its answers, and the requests to the server, in their order: "getToken", "getToken answered",
   * "POST /coin/price".
   */
  readonly events: string[] = []
  /** Errors in the page. The test fails if there are any at its end. */
  readonly problems: string[] = []

  constructor(
    readonly page: Page,
    readonly platform: Platform,
    readonly server: string,
    private readonly isHasty: boolean,
  ) {
    this.answers = {
      getToken: this.token,
      getApiAddress: server,
      getUserInfo: { ...user, token: this.token },
      getPageArgs: {},
      getUserInfos: userRows,
      getUserInfosUpdate: userRows,
      getGroupInfos: groupRows,
    }
  }

  async switchOn() {
    const { page } = this
    page.on('pageerror', (error) => this.problems.push(error.stack ?? error.message))
    page.on('console', (message) => {
      // The browser logs each failed request. A failed request to the server is no error in the page.
      const isNetwork = message.text().startsWith('Failed to load resource')
      if (message.type() !== 'error' || (isNetwork && message.location().url.startsWith(this.server))) return
      // The browser also logs failed requests while a test has switched off the network.
      if (message.text().includes('ERR_INTERNET_DISCONNECTED')) return
      this.problems.push(`${message.text()} (${message.location().url})`)
    })
    page.on('request', (request) => {
      if (!['fetch', 'xhr'].includes(request.resourceType()) || request.url().includes('/stream/')) return
      this.requests.push(request)
      this.events.push(`${request.method()} ${request.url().replace(this.server, '')}`)
    })
    // Let this route exist all the time, so that interception stays on. While interception is being switched on or off, a
    // request can bypass the routes of a test.
    await page.route('**/nowhere', (route) => route.abort())
    await page.exposeFunction('phoneAnswers', (handler: string, payload: unknown) => this.answer(handler, payload))
    await page.addInitScript(noteTexts)
    await page.addInitScript(findPageApp)
    if (!this.isHasty) await page.addInitScript(readBeforeTaps)
    if (this.platform === 'ios') await page.addInitScript(installIosHost)
    else await page.addInitScript(installAndroidHost, { handlers, replyNames })
  }

  private async answer(handler: string, sent: unknown = '') {
    if (!handlers.includes(handler)) this.problems.push(`The page called ${handler}, which no host has`)
    const isJson = this.platform === 'android' && /^[[{]/.test(String(sent))
    const payload: unknown = isJson ? JSON.parse(String(sent)) : typeof sent === 'number' ? String(sent) : sent
    this.calls.push({ handler, payload })
    this.events.push(handler)

    if (!(handler in this.answers)) return never
    const given = this.answers[handler]
    // Calls that may overlap have a code, so that the page can match the answers. The payload of such a call is in an
    // envelope with the code, and so is the answer.
    const envelope = payload as { code?: string; list?: unknown; data?: unknown }
    const field = envelope.code ? (['list', 'data'] as const).find((name) => name in envelope) : undefined
    const question = field ? envelope[field] : payload
    const answer: unknown = await (typeof given === 'function' ? given(question) : given)
    this.events.push(`${handler} answered`)
    return field ? { code: envelope.code, [field]: answer } : answer
  }

  /** Opens a page set as the host does, in a fresh page. Pass a route only where the host opens the page set by address. */
  async open(set: PageSet, route = '') {
    await this.page.goto('about:blank')
    this.calls.length = this.requests.length = this.events.length = 0
    await this.page.goto(`/built/${set}/index.html${route && `#${route}`}`, { waitUntil: 'commit' })
  }

  get backButton() {
    return this.page.locator('header').getByRole('button').first()
  }

  /** Makes the system's back gesture. */
  gesture() {
    return this.page.evaluate(() => history.back())
  }

  count(handler: string) {
    return this.calls.filter((call) => call.handler === handler).length
  }

  route() {
    const { pathname, searchParams } = new URL(new URL(this.page.url()).hash.slice(1) || '/', 'http://route')
    return { path: pathname, query: Object.fromEntries(searchParams) }
  }

  async expectRoute(path: string, query: Record<string, string> = {}) {
    await soon(() => this.route()).toEqual({ path, query })
  }

  storage(): Promise<Record<string, string>> {
    return this.page.evaluate(() => ({ ...localStorage }))
  }

  /** Whether a text has appeared since the page was opened, even if only for a moment. */
  hasShown(text: string) {
    return this.page.evaluate((wanted) => window.phoneShown.some((shown) => shown.includes(wanted)), text)
  }

  /** Covers the page with a screen of the host for `time` milliseconds. */
  async coverPage(time = 0) {
    for (const isHidden of [true, false]) {
      if (!isHidden) await after(time, undefined)
      await this.page.evaluate((hidden) => {
        Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
        document.dispatchEvent(new Event('visibilitychange'))
      }, isHidden)
    }
  }

  /** Fills local storage before the page loads, as an earlier visit would have done. */
  remember(storage: Record<string, string>) {
    return this.page.addInitScript((entries) => {
      if (location.protocol !== 'about:') Object.assign(localStorage, entries)
    }, storage)
  }

  /** The state of the main store, which pages share: page stack, theme, space for the status bar. */
  mainState(): Promise<MainState> {
    return this.page.evaluate(() => ({ ...window.pageApp().$pinia.state.value.main }))
  }

  language() {
    return this.page.evaluate(() => document.documentElement.lang)
  }

  /**
   * Sends a request to the simulated server. Its own paths return this session's data, and paths under `/__phone/` control
   * the server.
   */
  async askServer(path: string, body: unknown = {}) {
    const response = await this.page.request.post(this.server + path, {
      data: JSON.stringify(body),
      headers: { authtoken: this.token, 'content-type': 'application/json' },
    })
    return response.json()
  }

  /**
   * Returns the destinations of the live channel that this session's pages have subscribed to, with one entry for each
   * subscription.
   */
  subscriptions(): Promise<string[]> {
    return this.askServer('/__phone/subscriptions')
  }

  /** Returns an answer for `answers` that reads the simulated chain, which holds the coins of the phone's own wallet. */
  chain(handler: string) {
    return async (payload: unknown) => (await this.askServer(`/__phone/chain/${handler}`, payload)).answer
  }

  /** Opens another page of the page set, as pages do on a tap. */
  async navTo(path: string, query: Record<string, string> = {}) {
    await this.page.waitForFunction(() => '__vue_app__' in (document.querySelector('#app') ?? {}))
    await this.page.evaluate(
      async (to) => {
        const { $router, $pinia } = window.pageApp()
        await $router.isReady()
        $pinia._s.get('main')?.addpageStack()
        await $router.push(to)
      },
      { path, query },
    )
  }
}

export const test = base.extend<{ platform: Platform; isHasty: boolean; phone: Phone }>({
  platform: ['android', { option: true }],
  /**
   * Whether tests tap without waiting, to test taps that come too early. By default, taps look as if the user had first
   * read the button.
   */
  isHasty: [false, { option: true }],
  userAgent: ({ platform }, use) => use(userAgents[platform]),
  // Switch off the browser's popups at the address bar. Creating them takes as long as opening a page.
  launchOptions: [
    ({ launchOptions }, use) =>
      use({
        ...launchOptions,
        args: [
          ...(launchOptions.args ?? []),
          '--disable-features=WebUIOmniboxPopup,WebUIOmniboxFullPopup,WebUIOmniboxAimPopup',
        ],
      }),
    { scope: 'worker' },
  ],
  phone: async ({ page, platform, isHasty, baseURL }, use) => {
    const phone = new Phone(page, platform, `${baseURL}/api`, isHasty)
    await phone.switchOn()
    await use(phone)
    expect(phone.problems, 'errors in the page').toEqual([])
  },
})
