/*
 * Starts the page set by handing its stores, client, navigation and language switch to the shared
 * start routine.
 */
import { startPageSet } from '#common/start/startPageSet'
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
  // The callbacks below close over this store, so it is created first.
  const main = useMainStore()
  main.BarHeight = 10
  return startPageSet({
    answers,
    client: apiClient,
    navigation,
    main,
    user: userStore(),
    setLanguage,
    barMargin: 10,
    storedUserFields: [],
    goDark() {
      main.isdark = true
      paintDark(darkPalette)
    },
    storedArgs: ['groupId', 'groupName', 'groupNumPeople', 'groupPortrait', 'targetLang'],
    // `void` drops the result, so the caller gets nothing to wait for.
    loadShared: () => void main.getRedeemRule(),
    findPage,
  })
}
