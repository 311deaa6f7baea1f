/*
 * Connects the shared start sequence to this shell's host answers, API client, navigation and
 * stores. `startPageSet` receives the callbacks and decides when they run.
 */
import { backupStatus, startPageSet } from '#common/start/startPageSet'
import { answers } from './answers'
import { findPage } from './deepLinks'
import { setLanguage } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import { apiClient } from './server'
import { userStore } from './userStore'

export function start() {
  const main = useMainStore()
  return startPageSet({
    answers,
    client: apiClient,
    navigation,
    main,
    user: userStore(),
    setLanguage,
    barMargin: 0,
    storedUserFields: ['address'],
    // Neither request is awaited, so this callback returns before the replies arrive.
    loadShared() {
      void main.getRunkShowRule()
      void main.getRankRecordShowRule()
    },
    storedArgs: ['msgType', 'toUid', 'toAddress'],
    onArgs: (args) => void (main.mpcBackupStatus = backupStatus(args)),
    findPage,
  })
}
