import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { computed, nextTick, ref } from 'vue'
import { openLayers } from '#common/action/layers'
import { controlTexts } from '#common/i18n/controlTexts'
import { hideToast, toast } from '#common/notices/toast'
import { shellKey } from '#common/shell'
import { closeWhenOver } from './closeWhenOver'

const texts = controlTexts('en')

it.each([
  { while: 'no request is in flight', held: false, said: '', shows: texts.changed },
  { while: 'the payment that ends it is in flight', held: true, said: '', shows: undefined },
  { while: 'the server’s refusal shows', held: false, said: 'It has started', shows: 'It has started' },
])('closes a sheet when its offer ends while $while', async ({ held, said, shows }) => {
  const [isOver, sheet] = [ref(false), ref(true)]
  openLayers.splice(0, 1, { shown: sheet, held: ref(held) })
  toast(said)
  mount(
    { setup: () => (closeWhenOver(() => isOver.value, sheet), () => null) },
    { global: { provide: { [shellKey]: { texts: computed(() => texts) } } } },
  )
  isOver.value = true
  await nextTick()
  expect(sheet.value).toBe(false)
  const shown = document.querySelector('.toast')?.textContent
  expect(shown).toBe(shows)
  hideToast(shown ?? '')
})
