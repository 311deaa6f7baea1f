import type en from './en'
import type base from './en/base'

/** All text keys of this page set. English defines them; the compiler reports those missing in other languages. */
export type Messages = typeof en

/** The text keys without a namespace. */
export type BaseMessages = typeof base
