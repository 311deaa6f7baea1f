import type { RouteRecordRaw } from 'vue-router'
import type { HostAnswers } from './askHost'
import { firstLink, type DeepLink } from './deepLinks'

interface FirstPage {
  links: readonly DeepLink[]
  routes: readonly RouteRecordRaw[]
}

/** Whether a path fits a route's pattern, such as `/bill/:coinType`. */
const fits = (pattern: string, path: string) =>
  new RegExp(`^${pattern.replace(/\/:\w+\?/g, '(/[^/]+)?').replace(/:\w+/g, '[^/]+')}$`).test(path)

/** Starts to load the code behind a path: the page's, and that of the frame around it. */
function loadCode(routes: readonly RouteRecordRaw[], path: string) {
  for (const { path: pattern, redirect, component, children = [] } of routes) {
    const isHit = fits(pattern, path)
    if (isHit && typeof redirect === 'string') return loadCode(routes, redirect)
    if (!isHit && !children.some((child) => fits(child.path, path))) continue
    if (typeof component === 'function') void (component as () => Promise<unknown>)().catch(() => {})
    return loadCode(children, path)
  }
}

/** Has the user's texts come beside the code that shows them. */
export function preloadTexts({ user }: HostAnswers, tables: Record<string, () => Promise<unknown>>) {
  void user.then((answer) => tables[answer?.i18n ?? '']?.().catch(() => {}))
}

/** Has the first page come beside the code that shows it. Only a head start: what fails is asked for again in its time. */
export function preloadPage({ args }: HostAnswers, { links, routes }: FirstPage) {
  void args.then((answer) => {
    const target = firstLink(links, answer || {})
    const path = typeof target === 'function' ? target.likely : target?.path
    loadCode(routes, path ?? (location.hash.slice(1).split('?')[0] || '/'))
  })
}
