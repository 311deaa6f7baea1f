import type { Host } from '../host/createHost'
import type { PageArgs, UserInfo } from '../host/records'

/** What the host tells at the start. */
export interface HostAnswers {
  /** None when the host can't answer; nothing more is asked then. */
  token: Promise<string | undefined>
  address: Promise<string | undefined>
  user: Promise<UserInfo | undefined>
  args: Promise<PageArgs | null | undefined>
}

interface Order {
  /** Ask for the page arguments in one go with the user record, not after it. */
  argsWithUser?: boolean
}

/**
 * The dialogue with the host: each question waits for the answer to the one before. It needs nothing but the bridge, so
 * that it goes on while the pages' code is still on its way.
 */
export function askHost(host: Host, { argsWithUser }: Order = {}): HostAnswers {
  const token = host.ask('getToken', '')
  const address = token.then((answer) =>
    answer === undefined ? new Promise<never>(() => {}) : host.ask('getApiAddress', ''),
  )
  const user = address.then(() => {
    const answer = host.ask('getUserInfo', '')
    host.tell('hideH5PageNavi', '')
    return answer
  })
  const args = (argsWithUser ? address : user).then(() => host.ask('getPageArgs', ''))
  return { token, address, user, args }
}
