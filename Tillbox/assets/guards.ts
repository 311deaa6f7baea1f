import { createGuards } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { userBanSubDetail } from './requests'

const guards = createGuards(host)

export const { backedUp } = guards
export const notBanned = guards.notBannedBy(() => userBanSubDetail({ banType: 4, subType: 1 }))
export const confirmed = guards.confirmedOr(() => t('SB'))
/** A no ends the action without a word. */
export const confirmedSilently = guards.confirmed
