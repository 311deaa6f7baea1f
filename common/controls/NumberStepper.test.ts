/*
 * Exercises the stepper together with a button on the same page. Text that leaving the field has
 * to correct must not be confirmed by the tap that corrects it, the first tap must select the
 * whole number, and a sheet's field must not hold up buttons outside that sheet.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { shellKey } from '../shell'
import AppButton from './AppButton.vue'
import NumberStepper from './NumberStepper.vue'

// The last column counts the taps that reach `confirm`. "40" is below the minimum of 361, so the
// field turns it into 361 and the tap doesn't count: the user would otherwise confirm a number
// they never typed.
it.each([
  ['400', 400, 1],
  ['400.5', 400, 1],
  ['40', 361, 0],
  ['400,5', 400, 0],
  ['', 361, 0],
  ['123456', 99_999, 1],
])('typing %j sets %i, and a tap on Confirm confirms %i times', async (keys, expected, confirmed) => {
  const days = ref(361)
  const set = (next: number) => (days.value = next)
  const confirm = vi.fn()
  const props = () => ({ label: 'Days', min: 361, max: 99_999, modelValue: days.value, 'onUpdate:modelValue': set })
  const page = mount(() => [h(NumberStepper, props()), h(AppButton, { onClick: confirm })], {
    global: { provide: { [shellKey]: { texts: ref({}) } } },
    attachTo: document.body,
  })
  const field = page.get('input')
  await field.setValue('')
  for (const key of keys) await field.setValue(field.element.value + key)
  // A triggered click doesn't move the focus, so the test sends the `blur` that a real tap on the
  // button would cause first.
  await field.trigger('blur')
  await page.get('.app-button').trigger('click')
  expect([days.value, field.element.value, confirm.mock.calls.length]).toEqual([expected, String(expected), confirmed])
  page.unmount()
})

it('the first tap selects the number, even if the web view moves the caret afterwards', async () => {
  const page = mount(NumberStepper, {
    props: { label: 'Days', modelValue: 361 },
    global: { provide: { [shellKey]: { texts: ref({}) } } },
    attachTo: document.body,
  })
  const { element } = page.get('input')
  const selected = () => [element.selectionStart, element.selectionEnd]
  for (const expected of [
    [0, 3],
    // A second tap places the caret as usual.
    [3, 3],
  ]) {
    element.dispatchEvent(new Event('pointerdown', { bubbles: true }))
    element.focus()
    element.dispatchEvent(new Event('click', { bubbles: true }))
    // Plays the web view that puts the caret at the end after the click. The selection is read one
    // timer turn later, when the field has had time to restore it.
    element.setSelectionRange(3, 3)
    await new Promise((resolve) => setTimeout(resolve))
    expect(selected()).toEqual(expected)
  }
  page.unmount()
})

it('doesn’t block a button of the page below its sheet', async () => {
  const open = vi.fn()
  const stepper = () => h(NumberStepper, { label: 'Days', min: 361, modelValue: 361 })
  // Only the stepper is inside the `modal-layer` element. An emptied field makes the tap on
  // Confirm fail in the table above, but here the very first tap has to count.
  const page = mount(() => [h('div', { class: 'modal-layer' }, stepper()), h(AppButton, { onClick: open })], {
    global: { provide: { [shellKey]: { texts: ref({}) } } },
    attachTo: document.body,
  })
  await page.get('input').setValue('')
  await page.get('.app-button').trigger('click')
  expect(open).toHaveBeenCalledOnce()
  page.unmount()
})
