/*
 * Follows an invite code from the first address through the deep link and the router guard to a
 * later page.
 */
import '#common/pinia'
import { expect, it, vi } from 'vitest'
import { findPage } from './deepLinks'
import { navigation, navTo, router } from './navigation'

// Hoisted above the imports, so that the address is already set when the imported modules run.
vi.hoisted(() => (location.hash = '/home?inviteCode=K'))

// The test checks only addresses, so the pages can be empty.
vi.mock('../orders/taking/index.vue', () => ({ default: {} }))
vi.mock('../orders/post/index.vue', () => ({ default: {} }))

const shows = (address: string) =>
  vi.waitFor(() => expect(router.currentRoute.value.fullPath).toBe(address), { timeout: 15_000 })

it('keeps the invite code in the address of the first page and of every later one', async () => {
  expect(await findPage({})).toEqual({ path: '/home', query: { inviteCode: 'K' } })
  // The id goes in as the number 5 and is text in the address.
  navigation.openFirst((await findPage({ goSwapDetail: 5 }))!)
  navigation.showPages()
  await shows('/takingOrder?id=5&inviteCode=K')
  navTo('/postOrder/sell')
  await shows('/postOrder/sell?inviteCode=K')
}, 20_000)
