import { toast } from '#common'
import { t, type Key } from '#shell/i18n'

/** For a guard: goes on without a fault, and else says what it is. */
export const faultless = (fault: Key | undefined) => !fault || toast(t(fault))
