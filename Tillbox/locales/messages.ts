import type en from './en'
import type base from './en/base'
import type sentences from './en/sentences'

/** Every key of the wallet pages. English sets it; the compiler holds each other language to it. */
export type Messages = typeof en

export type BaseMessages = typeof base

export type SentenceMessages = typeof sentences
