import type en from './en'

/** The text keys of the invitation pages, as in the English table. The compiler reports keys that another language lacks. */
export type Messages = typeof en
