/*
 * Runs actions next to a `ModalLayer` to pin down when the layer cancels them: removing an open
 * layer stops an action that is still waiting, but closing it in the same tap that starts the
 * action does not.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { useAction } from '../action/useAction'
import { shellKey } from '../shell'
import ModalLayer from './ModalLayer.vue'

vi.mock('vant/es/popup/style', () => ({}))

it('cancels an action started in it when it is removed from the page while open', async () => {
  const isThere = ref(true)
  const send = vi.fn(async () => {})
  let sayYes: (yes: boolean) => void = () => {}
  let pay = async () => {}
  const setup = () => {
    // The guard's promise stays open until the test calls `sayYes`, which keeps the action waiting
    // between its start and `send`.
    pay = useAction({ guards: [() => new Promise<boolean>((resolve) => (sayYes = resolve))], send }).run
    return () => isThere.value && h(ModalLayer, { show: true, position: 'bottom' })
  }
  mount({ setup }, { global: { provide: { [shellKey]: {} } } })
  void pay()
  await flushPromises()
  isThere.value = false
  await flushPromises()
  // The yes arrives after the layer has gone, so `send` would run now if the removal had not
  // cancelled the action.
  sayYes(true)
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
})

it.each(['before', 'after'])('doesn’t cancel an action if the same tap closes the layer just %s it', async (moment) => {
  const isOpen = ref(true)
  const send = vi.fn(async () => {})
  let pay = async () => {}
  const setup = () => {
    pay = useAction({ send }).run
    return () => h(ModalLayer, { show: isOpen.value, position: 'bottom' })
  }
  mount({ setup }, { global: { provide: { [shellKey]: {} } } })
  await flushPromises()
  // No flush separates starting the action from closing the layer, so Vue renders only after both,
  // as with handlers of one tap.
  if (moment === 'after') void pay()
  isOpen.value = false
  if (moment === 'before') void pay()
  await flushPromises()
  expect(send).toHaveBeenCalledOnce()
})
