import { inTime } from '../../common/start/inTime'
import { backupStatus, startPageSet } from '../../common/start/startPageSet'
import { findPage } from './deepLinks'
import { host } from './host'
import { setLanguage } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import { apiClient } from './server'
import { userStore } from './userStore'

export function start() {
  const main = useMainStore()
  return startPageSet({
    host,
    client: apiClient,
    navigation,
    main,
    user: userStore(),
    setLanguage,
    barMargin: 0,
    storedUserFields: ['address'],
    // Links to rankings depend on which boards are open.
    beforeArgs: () => inTime(main.getRunkShowRule()),
    loadShared: () => void main.getRankRecordShowRule(),
    storedArgs: ['msgType', 'toUid', 'toAddress'],
    onArgs: (args) => void (main.mpcBackupStatus = backupStatus(args)),
    findPage,
  })
}
