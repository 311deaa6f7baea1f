/*
 * Hands the parts of the shell to `startPageSet`, with callbacks that pass dark mode, shared data
 * and the backup status on to the main store.
 */
import { backupStatus, startPageSet } from '#common/start/startPageSet'
import { paintDark } from '#common/theme/paintDark'
import { answers } from './answers'
import { findPage } from './deepLinks'
import { ready, setLanguage } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import { darkPalette } from './palette'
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
    storedUserFields: ['inviteCode', 'address'],
    goDark() {
      main.isdark = true
      paintDark(darkPalette)
    },
    // Both requests start together. Nothing is returned, so the caller can't wait for them.
    loadShared() {
      // Wait for the texts, since a failed request shows one of them.
      void ready().then(() => {
        void main.getBalance()
        void main.getTokenList()
      })
    },
    storedArgs: ['msgType', 'toUid', 'toAddress'],
    // `void` drops the assigned value, so the callback returns undefined.
    onArgs: (args) => void (main.mpcBackupStatus = backupStatus(args)),
    findPage,
  })
}
