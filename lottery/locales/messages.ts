import type en from './en'
import type lucky3 from './en/lucky3'
import type rewards from './en/rewards'
import type shared from './en/shared'
import type spare from './en/spare'
import type tickets from './en/tickets'

/** All text keys. They are defined by the English texts; the compiler checks that the other languages have them too. */
export type Messages = typeof en

export type SharedMessages = typeof shared

export type TicketsMessages = typeof tickets

export type Lucky3Messages = typeof lucky3

export type RewardsMessages = typeof rewards

export type SpareMessages = typeof spare
