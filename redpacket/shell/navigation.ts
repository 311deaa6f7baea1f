import { createNavigation } from '#common/navigation/createNavigation'
import { host } from './host'
import { ready } from './i18n'
import { useMainStore } from './mainStore'
import { routes } from './routes'

export const navigation = createNavigation({
  routes,
  host,
  stack: useMainStore,
  textsReady: ready,
  closesOnSystemBack: true,
})

export const { router, navTo, goBack } = navigation
