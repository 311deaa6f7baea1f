/*
 * Opens the help on `brix-earning` in the language set at the time of the call.
 */
import { helpAddress } from '#common'
import { openUrl } from '#shell/host'
import { language } from '#shell/i18n'

export const openHelp = () => openUrl(helpAddress(language(), 'brix-earning'))
