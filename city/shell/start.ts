/*
 * Gathers the stores, client, navigation and deep links of City and hands them to `startPageSet`,
 * with callbacks for dark mode, shared data and page arguments.
 */
import { backupStatus, startPageSet } from '#common/start/startPageSet'
import { setItem } from '#common/storage'
import { paintDark } from '#common/theme/paintDark'
import { answers } from './answers'
import { findPage } from './deepLinks'
import { setLanguage } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import { darkPalette } from './palette'
import { apiClient } from './server'
import { userStore } from './userStore'

export function start() {
  // Needs an active Pinia, so `start` can't run before one is installed.
  const main = useMainStore()
  return startPageSet({
    answers,
    client: apiClient,
    navigation,
    main,
    user: userStore(),
    setLanguage,
    ignoresStoredAddress: true,
    barMargin: 10,
    storedUserFields: ['address'],
    goDark() {
      main.isdark = true
      paintDark(darkPalette)
    },
    // Nothing here is awaited, so the loads run side by side. `getCityEquity` may wait up to ten
    // seconds for the page arguments, and would hold up the others.
    loadShared() {
      void main.getBalance()
      void main.getfunctionQuery()
      void main.get_coin_price()
      void main.getCityEquity()
    },
    storedArgs: ['msgType', 'toUid', 'toAddress', 'cityId'],
    onArgs: (args) => setItem('mpcBackupStatus', backupStatus(args)),
    findPage,
  })
}
