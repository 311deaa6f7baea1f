import type { HandlerName, Handlers } from '#common/host/handlers'
import type { PageArgs } from '#common/host/records'
import type { PhoneUser } from '../people'
import type { PageSetName } from '../phone/pageSets'
import type { ChatMessage } from '../server/chat'

/** The simulated phone, as the host's answers see it. */
export interface Phone {
  readonly user: PhoneUser
  readonly token: string
  readonly apiAddress: string
  readonly settings: {
    lang: string
    theme: 'light' | 'dark'
    bar: number
    backup: 'yes' | 'no'
    gas: 'yes' | 'no'
    node: 'good' | 'slow' | 'bad' | 'unusable'
    /** What the user chooses in the share menu of an article. */
    articleMenu: 'share' | 'translate'
    clipboard: string
  }
  /**
   * Asks the user to confirm or to sign, and resolves to whether they do. Depending on the panel's settings, the answer
   * comes at once or from the person at the panel.
   */
  decide: (question: 'verify' | 'sign', text: string) => Promise<boolean>
  /**
   * Passes a host call on to the simulated server, for example to send a signed transaction to its chain. Resolves to
   * the server's answer. Rejects with the reason if the server refuses.
   */
  chain: <Name extends HandlerName>(name: Name, data: Handlers[Name]['data']) => Promise<Handlers[Name]['answer']>
  /** Shows a notice, usually that a screen of the host app would open now. */
  notice: (title: string, text?: string, link?: string) => void
  /** Posts a card to the chat in the user's name. */
  post: (message: Omit<ChatMessage, 'from'>) => Promise<void>
  /** Opens a page set on top of the visible page. */
  open: (set: PageSetName, args: PageArgs) => void
}

export interface PageView {
  args: PageArgs
  close: () => void
}
