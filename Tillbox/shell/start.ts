/*
 * Joins the app's answers, API client, navigation, stores and palette into the options of
 * `startPageSet`, which takes over the start and calls back for dark colours, shared data and
 * arguments.
 */
import { backupStatus, startPageSet } from '#common/start/startPageSet'
import { paintDark } from '#common/theme/paintDark'
import { onSuccess } from '#common/server/results'
import { setItem } from '#common/storage'
import { answers } from './answers'
import { findPage } from './deepLinks'
import { setLanguage } from './i18n'
import { useMainStore } from './mainStore'
import { navigation } from './navigation'
import { darkPalette } from './palette'
import { remittance_rule } from './requests'
import { apiClient } from './server'
import { userStore } from './userStore'

/** Starts the page set. `onReady` runs once the user is known and the shared data is loading. */
export function start(onReady: () => void) {
  // Stores need an active Pinia, so it must be set up before `start` is called.
  const main = useMainStore()
  return startPageSet({
    answers,
    client: apiClient,
    navigation,
    main,
    user: userStore(),
    setLanguage,
    barMargin: 10,
    storedUserFields: ['isStreamer', 'authentication', 'nameColor', 'address', 'portrait'],
    goDark() {
      main.isdark = true
      paintDark(darkPalette)
    },
    loadShared() {
      // Without a customer service id, the store gets the empty text that it also starts with.
      void onSuccess(remittance_rule({}), (rule) => main.setCustomerId(rule.userId ?? ''))
      void main.getBalance()
      void main.getUserBalanceInfo()
      void main.getBrixPrice()
      void main.getfunctionQuery()
      // The requests above run side by side and are not awaited, so `onReady` must not expect
      // balances, prices or switches to be there yet.
      onReady()
    },
    storedArgs: ['msgType', 'toUid', 'toAddress'],
    onArgs: (args) => setItem('mpcBackupStatus', backupStatus(args)),
    findPage,
  })
}
