import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { shellKey } from '../shell'
import AmountField from './AmountField.vue'

it.each([
  ['12.5', 0, '12.', '12'],
  ['12.567', 2, '12.56', '12.56'],
])('given the keys %s (%i places) shows %s and hands on %s', async (keys, places, shown, handedOn) => {
  const amount = ref('')
  const set = (next: string) => (amount.value = next)
  const props = () => ({ label: 'Amount', places, modelValue: amount.value, 'onUpdate:modelValue': set })
  const provide = { [shellKey]: { texts: ref({}) } }
  const field = mount(() => h(AmountField, props()), { global: { provide } }).get('input')
  for (const key of keys) await field.setValue(field.element.value + key)
  expect([field.element.value, amount.value]).toEqual([shown, handedOn])
})
