import type en from './en'
import type base from './en/base'

/** The keys that the wallet and City both hold. English sets them; the compiler holds each other language to it. */
export type CommonMessages = typeof en

export type BaseMessages = typeof base
