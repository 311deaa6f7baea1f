import type en from './en'
import type base from './en/base'

/** The texts that the wallet and City share. The English table defines the keys; the compiler checks the other languages. */
export type CommonMessages = typeof en

export type BaseMessages = typeof base
