import { createNavigation } from '#common/navigation/createNavigation'
import { host } from './host'
import { ready } from './i18n'
import { useMainStore } from './mainStore'
import { routes } from './routes'

export const navigation = createNavigation({ routes, host, stack: useMainStore, textsReady: ready })

export const { router, navTo, goBack } = navigation

/** Keeps an invite code in the address when another page opens. */
router.beforeEach((target, { query: { inviteCode } }) => {
  if (inviteCode && !target.query.inviteCode) return { path: target.path, query: { ...target.query, inviteCode } }
})
