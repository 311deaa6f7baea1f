/*
 * Runs the real router on the test page's own history and checks that the stack of open pages
 * keeps in step with it. The first test covers the start on a page that the host asks for. The
 * second one is a single long session, in which each step starts from the page and the stack that
 * the step before has left.
 */
import { expect, it, vi } from 'vitest'
import { createNavigation } from './createNavigation'
import { usePageStack } from './usePageStack'

const settled = () => new Promise((resolve) => setTimeout(resolve, 20))

const page = { render: () => null }

it('adds no history entry if the address already leads to the page that the host asks for', async () => {
  location.hash = '#/list/1'
  const { openFirst, showPages, router } = createNavigation({
    routes: [
      { path: '/list', redirect: '/list/1' },
      { path: '/list/:type', component: page },
    ],
    host: {} as never,
    // The raw ref is enough here, because neither `openFirst` nor `showPages` touches the stack.
    stack: () => usePageStack(0) as never,
    textsReady: async () => true,
  })
  const before = history.length
  // `/list` redirects to `/list/1`, which is already the address, so `openFirst` pushes no entry
  // of its own before the router's first navigation.
  openFirst('/list')
  showPages()
  await settled()
  expect([router.currentRoute.value.fullPath, history.length - before]).toEqual(['/list/1', 0])
})

it('counts only pages that were opened, so that the back button always works', async () => {
  const { pageStack, ...actions } = usePageStack(0)
  const stack = {
    ...actions,
    // `createNavigation` reads `pageStack.length`, so it needs the array itself and not the ref.
    get pageStack() {
      return pageStack.value
    },
  }
  const tell = vi.fn()
  const { navTo, goBack, router, showPages } = createNavigation({
    routes: [
      { path: '/', component: page },
      { path: '/order', component: page },
      { path: '/broken', component: () => Promise.reject(new Error('offline')) },
      { path: '/slow', component: () => new Promise<never>(() => {}) },
    ],
    host: { tell } as never,
    stack: () => stack,
    textsReady: async () => true,
  })
  // This has to come before the awaited `push`, which would otherwise wait forever in the first
  // guard.
  showPages()
  await router.push('/')

  navTo('/order')
  // Both calls add an entry, but one of the two navigations fails and takes its entry back: 1 + 2
  // - 1 = 2.
  navTo('/order')
  await settled()
  expect(stack.pageStack).toHaveLength(2)

  vi.spyOn(console, 'error').mockReturnValue()
  navTo('/broken')
  await settled()
  expect(stack.pageStack).toHaveLength(2)

  // A slow phone takes the second tap before it has made the first step back.
  goBack()
  // The stack still has 2 entries, but one step back is pending, so the next call sees 2 - 1 = 1
  // and closes the web page.
  expect(tell).not.toHaveBeenCalled()
  goBack()
  expect(tell).toHaveBeenCalledExactlyOnceWith('closeH5PageOnApp', '')
  await settled()
  expect([router.currentRoute.value.path, stack.pageStack.length]).toEqual(['/', 1])

  // On iPhones, a swipe can also move forward.
  router.forward()
  await settled()
  expect([router.currentRoute.value.path, stack.pageStack.length]).toEqual(['/order', 2])
  goBack()
  await settled()

  // This page never finishes loading, so its entry doesn't count: 2 - 1 = 1, and going back closes
  // the web page.
  navTo('/slow')
  goBack()
  expect(tell).toHaveBeenCalledTimes(2)
})
