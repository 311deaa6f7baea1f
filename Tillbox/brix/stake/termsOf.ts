import { upToDate } from '#common'
import type { Chooser } from './records'

/** Lets an order be moved only at terms that are still those on its sheet. */
export const termsOf = (sheet: () => Chooser | null | undefined) =>
  upToDate({ ensure: async () => (await sheet()?.ensure()) ?? false })
