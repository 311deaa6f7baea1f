import type en from './en'

/** All text keys of the order book, defined by the English texts. The compiler checks the other languages. */
export type Messages = typeof en
