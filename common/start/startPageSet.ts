import type { PageArgs, UserInfo } from '../host/records'
import type { Navigation } from '../navigation/createNavigation'
import type { ApiClient } from '../server/createApiClient'
import { session } from '../session'
import { getItem, setItem } from '../storage'
import { withTimeout } from '../timeout'
import type { HostAnswers } from './askHost'
import type { Target } from './deepLinks'

/**
 * How long to wait for the host. After this, the page in the URL is shown, and requests are sent without the user's
 * wallet address and language.
 */
const HOST_TIMEOUT_MS = 2000

const PRODUCTION_HOST = import.meta.env.VITE_API_HOST

export interface StartOptions {
  answers: HostAnswers
  client: ApiClient
  navigation: Navigation
  main: { BarHeight: number }
  user: { userInfo: UserInfo }
  setLanguage: (code: string) => Promise<unknown>
  /**
   * Uses the production server until the phone app has named one, and not the server that was stored at the last start.
   */
  ignoresStoredAddress?: boolean
  /** The space between the phone's status bar and the page header, in pixels. */
  barMargin: number
  /** The fields of the user that are copied to local storage, beside token, id and language. */
  storedUserFields: readonly (keyof UserInfo)[]
  /** Switches to the dark theme. */
  goDark?: () => void
  /** Loads the data that all pages share. Runs once the user is known and the first page is loaded. */
  loadShared: () => void
  /** The page arguments that are copied to local storage. */
  storedArgs: readonly string[]
  onArgs?: (args: PageArgs) => void
  findPage: (args: PageArgs) => Target | undefined | Promise<Target | undefined>
}

/** "0" if the host's wallet has no backup, else "1". */
export const backupStatus = (args: PageArgs) => (String(args.mpcBackupStatus) === '0' ? '0' : '1')

/**
 * Starts a page set with the host's answers: sets the session, language, theme and server address, opens the client, and then
 * the page that the host asks for.
 */
export async function startPageSet(options: StartOptions) {
  const { answers, client, navigation, main } = options

  function takeUser(userInfo: UserInfo | undefined) {
    if (!userInfo) return
    session.user = options.user.userInfo = userInfo
    if (userInfo.token) setItem('authtoken', userInfo.token)
    setItem('meUid', userInfo.uid)
    setItem('i18n', userInfo.i18n)
    for (const field of options.storedUserFields) {
      const isText = field === 'address' || field === 'authentication'
      setItem(field, isText ? (userInfo[field] ?? '') : userInfo[field])
    }
    if (Number(userInfo.theme) === 1) options.goDark?.()
    void options.setLanguage(userInfo.i18n ?? '')
    // The code and the requests of the first page go first, since browsers limit the connections to a server.
    void navigation.router
      .isReady()
      .catch(() => {})
      .then(() => setTimeout(options.loadShared))
  }

  async function takeArgs(answer: PageArgs | null | undefined) {
    const args = (session.args = answer || {})
    for (const key of options.storedArgs) setItem(key, args[key])
    main.BarHeight = (Number(args.BarHeight) || 0) + options.barMargin
    options.onArgs?.(args)
    const target = await options.findPage(args)
    if (target) navigation.openFirst(target)
  }

  setTimeout(navigation.showPages, HOST_TIMEOUT_MS)
  if (!options.ignoresStoredAddress) client.baseURL = getItem('apiBaseURL') || PRODUCTION_HOST

  const token = await answers.token
  if (token === undefined) return
  main.BarHeight = 10
  setItem('authtoken', token ?? '')

  client.baseURL = (await answers.address) || PRODUCTION_HOST
  // Requests have the user's wallet address and language in their headers. So open the client only when the user is
  // known, or after the timeout.
  const userTaken = answers.user.then(takeUser)
  void withTimeout(userTaken, HOST_TIMEOUT_MS).then(client.open)

  await Promise.all([userTaken, answers.args.then(takeArgs)])
  navigation.showPages()
}
