import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { useAction } from '../action/useAction'
import { shellKey } from '../shell'
import ModalLayer from './ModalLayer.vue'

vi.mock('vant/es/popup/style', () => ({}))

it('ends the action begun in it when it is taken off the page while open', async () => {
  const isThere = ref(true)
  const send = vi.fn(async () => {})
  let sayYes: (yes: boolean) => void = () => {}
  let pay = async () => {}
  const setup = () => {
    pay = useAction({ guards: [() => new Promise<boolean>((resolve) => (sayYes = resolve))], send }).run
    return () => isThere.value && h(ModalLayer, { show: true, position: 'bottom' })
  }
  mount({ setup }, { global: { provide: { [shellKey]: {} } } })
  void pay()
  await flushPromises()
  isThere.value = false
  await flushPromises()
  sayYes(true)
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
})

it.each(['first', 'afterwards'])('leaves an action to the page when the same tap closes it %s', async (moment) => {
  const isOpen = ref(true)
  const send = vi.fn(async () => {})
  let pay = async () => {}
  const setup = () => {
    pay = useAction({ send }).run
    return () => h(ModalLayer, { show: isOpen.value, position: 'bottom' })
  }
  mount({ setup }, { global: { provide: { [shellKey]: {} } } })
  await flushPromises()
  if (moment === 'afterwards') void pay()
  isOpen.value = false
  if (moment === 'first') void pay()
  await flushPromises()
  expect(send).toHaveBeenCalledOnce()
})
