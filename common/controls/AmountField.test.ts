/*
 * Mounts the field under a parent that feeds every emitted amount back into `modelValue`, then
 * types or pastes text and compares what the input shows with what the model holds. The two may
 * differ: unfinished or ambiguous text stays visible, while the model gets a usable amount or
 * none.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { shellKey } from '../shell'
import AmountField from './AmountField.vue'

function mountField(places?: number) {
  const amount = ref('')
  const set = (next: string) => (amount.value = next)
  const props = () => ({ label: 'Amount', places, modelValue: amount.value, 'onUpdate:modelValue': set })
  const provide = { [shellKey]: { texts: ref({}) } }
  return { amount, field: mount(() => h(AmountField, props()), { global: { provide } }).get('input') }
}

it.each([
  ['12.5', 0, '12.', '12'],
  ['12.567', 2, '12.56', '12.56'],
])('typing %s with %i decimals allowed shows %s and sets the model to %s', async (keys, places, shown, handedOn) => {
  const { amount, field } = mountField(places)
  // Each key is added to what the field shows by then, so a refused character is missing from the
  // next input. With 0 places, "12.5" ends as "12.".
  for (const key of keys) await field.setValue(field.element.value + key)
  expect([field.element.value, amount.value]).toEqual([shown, handedOn])
})

it.each([
  ['typed', [...'12,5'], '12.5', '12.5'],
  ['pasted', ['1,234'], '1,234', ''],
  ['pasted and typed on', ['1,234', '5'], '1,2345', ''],
])(
  'on an iPhone, whose number pad may lack the point, a comma %s: %j shows %s, an amount of "%s"',
  async (_, inputs, shown, worth) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X)')
    const { amount, field } = mountField()
    await field.setValue('1234')
    for (const [index, data] of inputs.entries()) {
      // The first input replaces the whole text, so its length doesn't show whether it was typed or pasted.
      field.element.value = index ? field.element.value + data : data
      // Setting `value` from a script fires no event, so the test sends one. Its `data` holds just
      // the inserted text: one character if typed, all five of "1,234" if pasted.
      field.element.dispatchEvent(new InputEvent('input', { data }))
    }
    expect([field.element.value, amount.value]).toEqual([shown, worth])
  },
)
