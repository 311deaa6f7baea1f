import { expect, it, vi } from 'vitest'
import { createNavigation } from './createNavigation'
import { usePageStack } from './usePageStack'

const settled = () => new Promise((resolve) => setTimeout(resolve, 20))

it('counts only pages that were entered, so that the way back never ends in a dead button', async () => {
  const { pageStack, ...actions } = usePageStack(0)
  const stack = {
    ...actions,
    get pageStack() {
      return pageStack.value
    },
  }
  const page = { render: () => null }
  const tell = vi.fn()
  const { navTo, goBack, router, showPages } = createNavigation({
    routes: [
      { path: '/', component: page },
      { path: '/order', component: page },
      { path: '/broken', component: () => Promise.reject(new Error('offline')) },
    ],
    host: { tell } as never,
    stack: () => stack,
    textsReady: async () => true,
  })
  showPages()
  await router.push('/')

  navTo('/order')
  navTo('/order')
  await settled()
  expect(stack.pageStack).toHaveLength(2)

  vi.spyOn(console, 'error').mockReturnValue()
  navTo('/broken')
  await settled()
  expect(stack.pageStack).toHaveLength(2)

  stack.removepageStack()
  goBack()
  expect(tell).toHaveBeenCalledWith('closeH5PageOnApp', '')
})
