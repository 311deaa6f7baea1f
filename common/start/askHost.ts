import type { Host } from '../host/createHost'
import type { PageArgs, UserInfo } from '../host/records'

/** The host's answers at the start of a page set. */
export interface HostAnswers {
  /** Undefined if the host reports an error. The other promises then stay pending. */
  token: Promise<string | undefined>
  address: Promise<string | undefined>
  user: Promise<UserInfo | undefined>
  args: Promise<PageArgs | null | undefined>
}

interface Order {
  /** Asks for the page arguments at the same time as for the user, and doesn't wait for the user first. */
  argsWithUser?: boolean
}

/**
 * Asks the host for the session token, the server's address, the user and the page arguments, one after the other. It needs
 * only the bridge, so that it can run while the code of the pages is loading.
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
