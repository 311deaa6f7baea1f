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
  /**
   * Resolves to true once the texts are loaded, or to false if that fails. No page is shown before this has resolved.
   */
  textsReady: () => Promise<boolean>
  /** Scrolls to the top when the user comes back to a page. By default, the old position is restored. */
  alwaysToTop?: boolean
  /** Closes the web page if the user goes back from the first page with the system's back gesture or button. */
  closesOnSystemBack?: boolean
}

export interface Navigation {
  router: Router
  /** Opens a page on top of the current one. */
  navTo(path: string, query?: LocationQueryRaw): void
  /** Goes back to the previous page. On the first page, closes the web page. */
  goBack(): void
  /** Asks the host to close the web page. */
  closePage(): void
  /** Opens the page that the host asks for as the first one, so that going back from it closes the web page. */
  openFirst(target: RouteLocationRaw): void
  /**
   * Allows pages to be shown. Until then, no page is mounted, since the host may ask for another page than the one in
   * the URL. Otherwise the page in the URL would appear for a moment, and load its data in vain.
   */
  showPages(): void
}

/** The page to which a route belongs: tabs of one page may have routes of their own, nested or with `meta.page`. */
const pageOf = ({ meta, matched }: RouteLocationNormalized) => meta.page ?? matched[0]?.path

/** Creates the router of a page set, and the functions by which its pages open each other. */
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

  /** The full path of a route, after its redirect. */
  function finalPathOf(target: RouteLocationRaw) {
    const route = router.resolve(target)
    const redirect = route.matched[route.matched.length - 1]?.redirect
    return typeof redirect === 'string'
      ? router.resolve({ path: redirect, query: route.query }).fullPath
      : route.fullPath
  }

  /** Pages whose code is still loading. They are on the stack already. */
  let pagesLoading = 0
  /** Steps back that the web view has not made yet. A slow phone may take two taps before the first step. */
  let stepsPending = 0
  const isFirstPage = () => stack().pageStack.length - pagesLoading - stepsPending <= 1

  function closePage() {
    announceLeaving()
    host.tell('closeH5PageOnApp', '')
  }

  /** Pages before the first one: the page in the URL, to which the system's gesture can lead. They are not on the stack. */
  let pagesBefore = 0
  // Every move through the history ends here, whether by the header's back button or by the system's gestures (iPhones have one
  // for each direction). So `goBack` doesn't shorten the stack itself. The web view may take several steps at once.
  history.listen((_to, _from, { delta }) => {
    if (delta < 0) stepsPending = Math.max(0, stepsPending + delta)
    for (let steps = delta; steps > 0; steps--) {
      if (pagesBefore) pagesBefore--
      else stack().addpageStack()
    }
    for (let steps = delta; steps < 0; steps++) {
      if (!isFirstPage()) stack().removepageStack()
      else if (options.closesOnSystemBack) return closePage()
      else pagesBefore++
    }
  })

  return {
    router,
    showPages,
    closePage,

    async navTo(path, query = {}) {
      stack().addpageStack()
      pagesLoading++
      // After a double tap, or if the code could not be loaded, no page was opened. So remove its entry from the stack.
      const failure = await router.push({ path, query }).catch(() => true)
      pagesLoading--
      stepsPending = 0
      if (failure) stack().removepageStack()
      else pagesBefore = 0
    },

    goBack() {
      if (isFirstPage()) return closePage()
      stepsPending++
      announceLeaving()
      router.back()
    },

    openFirst(target) {
      const path = finalPathOf(target)
      // The router's first navigation replaces the current history entry. So add a new entry first: this
      // keeps the old one, which has the page in the URL.
      if (router.currentRoute.value === START_LOCATION && finalPathOf(history.location) !== path) history.push(path)
      router.push(target).catch(() => {})
    },
  }
}
