import type en from './en'
import type base from './en/base'

/** Every key of the envelope pages. English sets it; the compiler holds each other language to it. */
export type Messages = typeof en

/** The keys outside any namespace. */
export type BaseMessages = typeof base
