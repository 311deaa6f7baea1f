import { createGuards, toast } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { expiryMoment, type ExpiryChoice } from './publishing/expiry'
import { userBanSubDetail } from './requests'

const { backedUp, confirmedOr, notBannedBy } = createGuards(host)

export { backedUp }

export const notBanned = notBannedBy(() => userBanSubDetail({ banType: 4, subType: 3 }), { passesRefusal: true })

/** Stops the action if the expiry date has passed since the user picked it. */
export const notExpired = ({ order }: { order: { expiry: ExpiryChoice } }) =>
  expiryMoment(order.expiry) > Date.now() || toast(t('postOrder.The expiration time has passed'))

export const confirmed = confirmedOr(() => t('taking.JYSB'))
