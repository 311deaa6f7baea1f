import {
  createRouter,
  createWebHashHistory,
  START_LOCATION,
  type LocationQueryRaw,
  type RouteLocationNormalized,
  type RouteLocationRaw,
  type Router,
  type RouteRecordRaw,
} from 'vue-router'
import type { Host } from '../host/createHost'
import { announceLeaving } from './leaving'

interface PageStack {
  pageStack: string[]
  addpageStack(): void
  removepageStack(): void
}

export interface NavigationOptions {
  routes: RouteRecordRaw[]
  host: Host
  stack: () => PageStack
  /** Done once the texts are there, which load beside the first page's code, or false: no page shows without any. */
  textsReady: () => Promise<boolean>
  /** Show every page from its top, also when the user comes back to it. */
  alwaysToTop?: boolean
  /** Going back from the first page with the system's gesture or key closes the web page. */
  closesOnSystemBack?: boolean
}

export interface Navigation {
  router: Router
  /** The forward move of all pages. */
  navTo(path: string, query?: LocationQueryRaw): void
  /** Goes back to the previous page; from the last one, asks the host to close the web page. */
  goBack(): void
  closePage(): void
  /** Opens the page that the host asked for. It counts as the first one: the next back closes the web page. */
  openFirst(target: RouteLocationRaw): void
  /** Until then no page is built, so that one the host didn't ask for neither flashes up nor loads anything. */
  showPages(): void
}

/** The page to which a route belongs. Tabs with a path each name it in their `meta`, where no frame around them does. */
const pageOf = ({ meta, matched }: RouteLocationNormalized) => meta.page ?? matched[0]?.path

export function createNavigation(options: NavigationOptions): Navigation {
  const { host, stack } = options
  const history = createWebHashHistory()
  const router = createRouter({
    history,
    routes: options.routes,
    scrollBehavior: (_to, _from, left) => (options.alwaysToTop ? undefined : left) ?? { top: 0 },
  })

  let showPages = () => {}
  const pagesShown = new Promise<void>((resolve) => (showPages = resolve))
  router.beforeEach(() => pagesShown)
  router.beforeEach((to, from) => {
    if (from !== START_LOCATION && to.path !== from.path) announceLeaving(pageOf(to) === pageOf(from))
  })
  router.beforeResolve(async () => {
    if (!(await options.textsReady())) throw new Error('The texts could not be loaded')
  })

  /** The page on which an address ends up. */
  function endOf(target: RouteLocationRaw) {
    const route = router.resolve(target)
    const redirect = route.matched[route.matched.length - 1]?.redirect
    return typeof redirect === 'string'
      ? router.resolve({ path: redirect, query: route.query }).fullPath
      : route.fullPath
  }

  /** Pages whose code is still loading. They are on the stack already. */
  let coming = 0
  /** Steps back that the web view has not made yet. A slow phone may take two taps before the first step. */
  let going = 0
  const isFirstPage = () => stack().pageStack.length - coming - going <= 1

  function closePage() {
    announceLeaving()
    host.tell('closeH5PageOnApp', '')
  }

  // Every way back ends here, also the header's back button, so the stack shrinks nowhere else.
  history.listen((_to, _from, { delta }) => {
    if (delta >= 0) return
    going = Math.max(0, going + delta)
    // More than one step where the user has tapped something else right after the back button.
    for (let steps = -delta; steps > 0; steps--) {
      if (!isFirstPage()) stack().removepageStack()
      else if (options.closesOnSystemBack) return closePage()
    }
  })

  return {
    router,
    showPages,
    closePage,

    async navTo(path, query = {}) {
      stack().addpageStack()
      coming++
      // A second tap, or a page whose code could not be loaded: no page was entered from which to come back.
      const failure = await router.push({ path, query }).catch(() => true)
      coming--
      going = 0
      if (failure) stack().removepageStack()
    },

    goBack() {
      if (isFirstPage()) return closePage()
      going++
      announceLeaving()
      router.back()
    },

    openFirst(target) {
      const path = endOf(target)
      // The page of the address keeps its place in the history, though it has not been shown.
      if (router.currentRoute.value === START_LOCATION && endOf(history.location) !== path) history.push(path)
      router.push(target).catch(() => {})
    },
  }
}
