import { toast } from '#common'
import { t, type Key } from '#shell/i18n'

/** For guards: returns true if there is no fault, otherwise shows its text in a toast. */
export const faultless = (fault: Key | undefined) => !fault || toast(t(fault))
