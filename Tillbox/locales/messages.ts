import type en from './en'
import type base from './en/base'
import type sentences from './en/sentences'

/** The text keys of the wallet pages, taken from English. The compiler checks that the other languages have the same keys. */
export type Messages = typeof en

export type BaseMessages = typeof base

export type SentenceMessages = typeof sentences
