import type { RouteRecordRaw } from 'vue-router'
import type { HostAnswers } from './askHost'
import { firstLink, type DeepLink } from './deepLinks'

interface FirstPage {
  links: readonly DeepLink[]
  routes: readonly RouteRecordRaw[]
}

/** Whether a path matches the pattern of a route, such as `/bill/:coinType`. The router itself isn't loaded yet. */
const fits = (pattern: string, path: string) =>
  new RegExp(`^${pattern.replace(/\/:\w+\?/g, '(/[^/]+)?').replace(/:\w+/g, '[^/]+')}$`).test(path)

/** Starts to load the code of a page, and of the frame around it if its route is nested. */
function loadCode(routes: readonly RouteRecordRaw[], path: string) {
  for (const { path: pattern, redirect, component, children = [] } of routes) {
    const isHit = fits(pattern, path)
    if (isHit && typeof redirect === 'string') return loadCode(routes, redirect)
    if (!isHit && !children.some((child) => fits(child.path, path))) continue
    if (typeof component === 'function') void (component as () => Promise<unknown>)().catch(() => {})
    return loadCode(children, path)
  }
}

/** Starts to load the texts in the user's language, while the code of the pages is still loading. */
export function preloadTexts({ user }: HostAnswers, tables: Record<string, () => Promise<unknown>>) {
  void user.then((answer) => tables[answer?.i18n ?? '']?.().catch(() => {}))
}

/**
 * Starts to load the code of the first page: the one that the host asks for, or else the one in the address. Failures are
 * ignored, since the router requests the code again.
 */
export function preloadPage({ args }: HostAnswers, { links, routes }: FirstPage) {
  void args.then((answer) => {
    const target = firstLink(links, answer || {})
    const path = typeof target === 'function' ? target.likely : target?.path
    loadCode(routes, path ?? (location.hash.slice(1).split('?')[0] || '/'))
  })
}
