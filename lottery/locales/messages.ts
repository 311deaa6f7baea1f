import type en from './en'

/** Every key of the lucky square. English sets it; the compiler holds each other language to it. */
export type Messages = typeof en
