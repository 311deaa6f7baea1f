import { createGuards } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { userBanSubDetail } from './requests'

const guards = createGuards(host)

export const { backedUp } = guards
export const notBanned = guards.notBannedBy(() => userBanSubDetail({ banType: 4, subType: 1 }))
export const confirmed = guards.confirmedOr(() => t('SB'))
/** Like `confirmed`, but shows no message if the user declines. */
export const confirmedSilently = guards.confirmed
