import type { PageArgs, UserInfo } from '../host/records'
import type { Navigation } from '../navigation/createNavigation'
import type { ApiClient } from '../server/createApiClient'
import { session } from '../session'
import { getItem, setItem } from '../storage'
import { withTimeout } from '../timeout'
import type { HostAnswers } from './askHost'
import type { Target } from './deepLinks'

/** If the host hasn't answered after this, the page of the address shows and its requests are sent. */
const HOST_TIMEOUT_MS = 2000

const PRODUCTION_HOST = import.meta.env.VITE_API_HOST

export interface StartOptions {
  answers: HostAnswers
  client: ApiClient
  navigation: Navigation
  main: { BarHeight: number }
  user: { userInfo: UserInfo }
  setLanguage: (code: string) => Promise<unknown>
  /** The City client keeps the address with which it was created until the host answers. */
  ignoresStoredAddress?: boolean
  /** Room below the phone's status bar. */
  barMargin: number
  /** Fields of the user record that local storage keeps, beside token, id and language. */
  storedUserFields: readonly (keyof UserInfo)[]
  goDark?: () => void
  /** Starts the loads of what the pages share, once the user is known and the first page is there. */
  loadShared: () => void
  storedArgs: readonly string[]
  onArgs?: (args: PageArgs) => void
  findPage: (args: PageArgs) => Target | undefined | Promise<Target | undefined>
}

/** "0" when the host's wallet has no backup. */
export const backupStatus = (args: PageArgs) => (String(args.mpcBackupStatus) === '0' ? '0' : '1')

/** Makes of the host's answers, as they come in, what the pages stand on. */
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
    // The first page goes first, with its code and its own requests: a phone has few lines to a server at a time.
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
  // Requests name the user's address and language.
  const userTaken = answers.user.then(takeUser)
  void withTimeout(userTaken, HOST_TIMEOUT_MS).then(client.open)

  await Promise.all([userTaken, answers.args.then(takeArgs)])
  navigation.showPages()
}
