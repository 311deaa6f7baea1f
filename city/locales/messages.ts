import type en from './en'

/** Every key of the City pages. English sets it; the compiler holds each other language to it. */
export type Messages = typeof en
