import { createGuards } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { userBanSubDetail } from './requests'

const { backedUp, confirmedOr, notBannedBy } = createGuards(host)

export const notBanned = notBannedBy(() => userBanSubDetail({ banType: 4, subType: 3 }), { passesRefusal: true })

/** What stands before every request that changes an order. */
export const hostAgrees = [backedUp, confirmedOr(() => t('taking.JYSB'))]
