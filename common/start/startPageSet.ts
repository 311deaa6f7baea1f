import type { Host } from '../host/createHost'
import type { PageArgs, UserInfo } from '../host/records'
import type { Navigation } from '../navigation/createNavigation'
import type { ApiClient } from '../server/createApiClient'
import { getItem, setItem } from '../storage'
import type { Target } from './deepLinks'

/** A host that hasn't answered by then is not waited for: the page of the address shows. */
const PATIENCE = 2000

const PRODUCTION_HOST = import.meta.env.VITE_API_HOST

export interface StartOptions {
  host: Host
  client: ApiClient
  navigation: Navigation
  main: { BarHeight: number }
  user: { userInfo: UserInfo }
  setLanguage: (code: string) => Promise<void>
  /** The City client keeps the address with which it was created until the host answers. */
  ignoresStoredAddress?: boolean
  /** Room below the phone's status bar. */
  barMargin: number
  /** Fields of the user record that local storage keeps, beside token, id and language. */
  storedUserFields: readonly (keyof UserInfo)[]
  goDark?: () => void
  /** What has to be there to find the page that the host asks for. */
  beforeArgs?: () => Promise<unknown>
  /** Starts the loads of what the pages share, once the user is known and the first page is there. */
  loadShared: () => void
  /** Ask for the page arguments together with the user record. */
  argsWithUser?: boolean
  storedArgs: readonly string[]
  onArgs?: (args: PageArgs) => void
  findPage: (args: PageArgs) => Target | undefined | Promise<Target | undefined>
}

/** "0" when the host's wallet has no backup. */
export const backupStatus = (args: PageArgs) => (String(args.mpcBackupStatus) === '0' ? '0' : '1')

/** The dialogue with the host: each question waits for the answer to the one before. */
export async function startPageSet(options: StartOptions) {
  const { host, client, navigation, main } = options

  async function takeUser(userInfo: UserInfo | undefined) {
    if (!userInfo) return
    options.user.userInfo = userInfo
    if (userInfo.token) setItem('authtoken', userInfo.token)
    setItem('meUid', userInfo.uid)
    setItem('i18n', userInfo.i18n)
    for (const field of options.storedUserFields) {
      const isText = field === 'address' || field === 'authentication'
      setItem(field, isText ? userInfo[field] ?? '' : userInfo[field])
    }
    if (Number(userInfo.theme) === 1) options.goDark?.()
    void options.setLanguage(userInfo.i18n ?? '')
    // The first page goes first, with its code and its own requests: a phone has few lines to a server at a time.
    void navigation.router.isReady().catch(() => {}).then(() => setTimeout(options.loadShared))
    await options.beforeArgs?.()
  }

  async function takeArgs(answer: PageArgs | null | undefined) {
    const args = answer || {}
    for (const key of options.storedArgs) setItem(key, args[key])
    main.BarHeight = (Number(args.BarHeight) || 0) + options.barMargin
    options.onArgs?.(args)
    const target = await options.findPage(args)
    if (target) navigation.openFirst(target)
  }

  setTimeout(navigation.showPages, PATIENCE)
  if (!options.ignoresStoredAddress) client.baseURL = getItem('apiBaseURL') || PRODUCTION_HOST

  const token = await host.ask('getToken', '')
  if (token === undefined) return
  main.BarHeight = 10
  setItem('authtoken', token ?? '')

  client.baseURL = (await host.ask('getApiAddress', '')) || PRODUCTION_HOST
  client.open()

  const user = host.ask('getUserInfo', '').then(takeUser)
  host.tell('hideH5PageNavi', '')
  if (!options.argsWithUser) await user
  const args = host.ask('getPageArgs', '').then(takeArgs)
  await Promise.all([user, args])
  navigation.showPages()
}
