import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { shellKey } from '../shell'
import NumberStepper from './NumberStepper.vue'

it.each([
  ['400', 400],
  ['400.5', 400],
  ['40', 361],
  ['4x00', 400],
  ['123456', 99_999],
])('takes %s, typed key by key, as %i', async (keys, expected) => {
  const days = ref(361)
  const set = (next: number) => (days.value = next)
  const props = () => ({ label: 'Days', min: 361, max: 99_999, modelValue: days.value, 'onUpdate:modelValue': set })
  const provide = { [shellKey]: { texts: ref({}) } }
  const field = mount(() => h(NumberStepper, props()), { global: { provide } }).get('input')
  await field.setValue('')
  for (const key of keys) await field.setValue(field.element.value + key)
  await field.trigger('blur')
  expect([days.value, field.element.value]).toEqual([expected, String(expected)])
})
