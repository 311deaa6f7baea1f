import { expect as expectSoon, test as base, type Page, type Request } from '@playwright/test'

/**
 * A phone of its own, written without the simulator's host, so that a slip on one side shows on the other.
 * It puts a host into the page, answers as the test says, and notes what the page asks of host and server.
 */

/** Patient, since many tests share the machine. */
export const expect = expectSoon.configure({ timeout: 15_000 })

/** Expects what a value is to become, and looks often. */
export const soon = <T>(value: () => T | Promise<T>) => expect.poll(value, { intervals: [10, 20, 50, 100] })

export type PageSet = 'Tillbox' | 'redpacket' | 'lottery' | 'zurnswap' | 'city' | 'invitation'
export const pageSets: PageSet[] = ['Tillbox', 'redpacket', 'lottery', 'zurnswap', 'city', 'invitation']

/** Where a page set shows a page without being asked for one. City does so at no bare address. */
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

/** Where an Android host answers, if not in a function named like the handler. */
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

/** Runs in the page: Android injects an object with a method per handler and answers in global functions. */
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

/** Runs in the page: iOS brings its bridge once the page has opened a hidden frame at the hand-shake address. */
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

/** Runs in the page: keeps every text that appears, so that a toast can't come and go unseen. */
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
 * Runs in the page: whoever taps has read what the tap hits. A test takes no time for that, and what no host confirms would
 * not hear it.
 */
function readBeforeTaps() {
  Object.defineProperty(MouseEvent.prototype, 'timeStamp', { get: () => performance.now() + 2000 })
}

/** Chromium up to 152 remembers a file that got lost until the page itself loads anew. */
export const remembersLosses = (page: Page) => parseInt(page.context().browser()?.version() ?? '') < 153

/** An answer that never comes. */
export const never = new Promise<never>(() => {})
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

/** The host knows everybody: the user, and "User 42" for the id 42. It answers backwards, so that only ids can match. */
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

/** What tests have to know or do inside a page: steps forward, before there are links to tap, and the page stack. */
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
  /** The host's answers by handler: a value, a promise, or a function of the payload. Others are not answered. */
  answers: Record<string, unknown>
  /** What the page asked of the host. Numbers arrive as text, as on Android; "" means no payload. */
  readonly calls: { handler: string; payload: unknown }[] = []
  /** What the page asked of the server. */
  readonly requests: Request[] = []
  /** Both in their order, with the host's answers: "getToken", "getToken answered", "POST /coin/price". */
  readonly events: string[] = []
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
      // The browser reports each failed request by itself. Of the server's, that is no fault of the page.
      const isNetwork = message.text().startsWith('Failed to load resource')
      if (message.type() !== 'error' || (isNetwork && message.location().url.startsWith(this.server))) return
      // So it does where a test has taken the network away.
      if (message.text().includes('ERR_INTERNET_DISCONNECTED')) return
      this.problems.push(`${message.text()} (${message.location().url})`)
    })
    page.on('request', (request) => {
      if (!['fetch', 'xhr'].includes(request.resourceType()) || request.url().includes('/stream/')) return
      this.requests.push(request)
      this.events.push(`${request.method()} ${request.url().replace(this.server, '')}`)
    })
    // Interception stays on: switched on or off while a page loads, it lets a request slip past a test's own route.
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
    // Calls that may overlap come in an envelope, and their answers go back in it.
    const envelope = payload as { code?: string; list?: unknown; data?: unknown }
    const field = envelope.code ? (['list', 'data'] as const).find((name) => name in envelope) : undefined
    const question = field ? envelope[field] : payload
    const answer: unknown = await (typeof given === 'function' ? given(question) : given)
    this.events.push(`${handler} answered`)
    return field ? { code: envelope.code, [field]: answer } : answer
  }

  /** Opens a page set as the host does: in a fresh page, at a route only where the host opens it by address. */
  async open(set: PageSet, route = '') {
    await this.page.goto('about:blank')
    this.calls.length = this.requests.length = this.events.length = 0
    await this.page.goto(`/built/${set}/index.html${route && `#${route}`}`, { waitUntil: 'commit' })
  }

  get backButton() {
    return this.page.locator('header').getByRole('button').first()
  }

  /** The system's back gesture. */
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

  /** Whether a text has been on the screen since the page was opened. */
  hasShown(text: string) {
    return this.page.evaluate((wanted) => window.phoneShown.some((shown) => shown.includes(wanted)), text)
  }

  /** The app puts a screen of its own over the page, and takes it away after so many milliseconds. */
  async coverPage(time = 0) {
    for (const isHidden of [true, false]) {
      if (!isHidden) await after(time, undefined)
      await this.page.evaluate((hidden) => {
        Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
        document.dispatchEvent(new Event('visibilitychange'))
      }, isHidden)
    }
  }

  /** What an earlier visit has left in the web view. */
  remember(storage: Record<string, string>) {
    return this.page.addInitScript((entries) => {
      if (location.protocol !== 'about:') Object.assign(localStorage, entries)
    }, storage)
  }

  /** The session-wide state that pages share: page stack, theme, room for the status bar. */
  mainState(): Promise<MainState> {
    return this.page.evaluate(() => ({ ...window.pageApp().$pinia.state.value.main }))
  }

  language() {
    return this.page.evaluate(() => document.documentElement.lang)
  }

  /** Asks the simulated server for this session: what it has booked, or, under `/__phone/`, to behave in another way. */
  async askServer(path: string, body: unknown = {}) {
    const response = await this.page.request.post(this.server + path, {
      data: JSON.stringify(body),
      headers: { authtoken: this.token, 'content-type': 'application/json' },
    })
    return response.json()
  }

  /** The destinations of the live channel that this session's pages hold, one entry for each subscription. */
  subscriptions(): Promise<string[]> {
    return this.askServer('/__phone/subscriptions')
  }

  /** A host answer that comes from the simulated chain, where the phone's own coins lie. */
  chain(handler: string) {
    return async (payload: unknown) => (await this.askServer(`/__phone/chain/${handler}`, payload)).answer
  }

  /** A step forward, as pages make it on a tap. */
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
  /** For tests of impatient fingers: taps come as early as they do. */
  isHasty: [false, { option: true }],
  userAgent: ({ platform }, use) => use(userAgents[platform]),
  // For every new page the browser would also build the popups of its address bar, which takes as long as the page.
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
