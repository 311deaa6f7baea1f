import type en from './en'
import type application from './en/application'
import type community from './en/community'
import type groupUpgrade from './en/groupUpgrade'
import type rights from './en/rights'
import type sentences from './en/sentences'

/** All text keys of the City pages, defined by the English texts. The compiler checks the other languages. */
export type Messages = typeof en

export type ApplicationMessages = typeof application

export type CommunityMessages = typeof community

export type GroupUpgradeMessages = typeof groupUpgrade

export type RightsMessages = typeof rights

export type SentencesMessages = typeof sentences
