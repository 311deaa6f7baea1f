/*
 * Has the host open the invitation help in the language current at the call.
 */
import { helpAddress } from '#common'
import { host } from '#shell/host'
import { language } from '#shell/i18n'

export const openRules = () => host.openUrl(helpAddress(language(), 'invitation'))
