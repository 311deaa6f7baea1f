import { createGuards, getItem } from '#common'
import { host } from '#shell/host'
import { t } from '#shell/i18n'
import { userBanSubDetail } from './engage'

/** The wallet's guards of money actions. */
export const { notBanned, backedUp, enoughGas, confirmed } = createGuards({
  host,
  backupStatus: () => getItem('mpcBackupStatus'),
  banCheck: () => userBanSubDetail({ banType: 4, subType: 1 }),
  refusedText: () => t('SB'),
})
