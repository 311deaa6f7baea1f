import type { HandlerName, Handlers } from '#common/host/handlers'
import type { PageArgs } from '#common/host/records'
import type { PhoneUser } from '../people'
import type { PageSetName } from '../phone/pageSets'
import type { ChatMessage } from '../server/chat'

/** What the host's answers need of the phone that they are given on. */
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
    /** What the user picks in the share menu of an article. */
    articleMenu: 'share' | 'translate'
    clipboard: string
  }
  /** What the person at the phone says to a question of the host; they may take their time. */
  decide: (question: 'verify' | 'sign', text: string) => Promise<boolean>
  /**
   * What the chain, and with it the platform's server, says to something that the phone sends there. Fails with the
   * reason when it is refused.
   */
  chain: <Name extends HandlerName>(name: Name, data: Handlers[Name]['data']) => Promise<Handlers[Name]['answer']>
  /** Tells which screen of the host would open now. */
  notice: (title: string, text?: string, link?: string) => void
  /** Puts a card of the user's into the chat. */
  post: (message: Omit<ChatMessage, 'from'>) => Promise<void>
  /** Opens a page set over the page that is shown. */
  open: (set: PageSetName, args: PageArgs) => void
}

/** One page that the host shows. */
export interface PageView {
  args: PageArgs
  close: () => void
}
