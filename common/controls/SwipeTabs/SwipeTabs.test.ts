/*
 * Mounts three tabs whose panes write to a log when they are built, started and stopped. The first
 * test reads that log to check which panes live and run; the others send touch events and look
 * only at the chosen tab.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { useWhileShown } from '#common/composables/useWhileShown'
import { shellKey } from '#common/shell'
import SwipeTabs from './SwipeTabs.vue'

function show() {
  const log: string[] = []
  const chosen = ref(0)
  const month = ref(1)
  const Pane = defineComponent(
    (props: { tab: number }) => {
      log.push(`built ${props.tab}`)
      useWhileShown(() => {
        log.push(`on ${props.tab}`)
        return () => log.push(`off ${props.tab}`)
      })
      return () => h('p', [`pane ${props.tab}`, h('input')])
    },
    { props: { tab: { type: Number, required: true } } },
  )
  const tabs = [0, 1, 2].map((value) => ({ value, text: '' }))
  const page = mount(
    () =>
      h(
        SwipeTabs<number>,
        { tabs, modelValue: chosen.value, 'onUpdate:modelValue': (tab: number) => (chosen.value = tab) },
        { default: ({ tab }: { tab: number }) => h(Pane, { tab, key: month.value }) },
      ),
    { global: { provide: { [shellKey]: { main: { BarHeight: 0 }, barInset: () => '0px' } } } },
  )
  return { page, chosen, month, log }
}

it('creates a pane when it is first shown, keeps it, and stops it while it is hidden', async () => {
  const { page, chosen, month, log } = show()
  for (const tab of [2, 0]) {
    chosen.value = tab
    await nextTick()
    expect(page.text()).toBe(`pane ${tab}`)
  }
  // Going back to tab 0 adds "on 0" but no second "built 0", because the pane was kept.
  // `splice(0)` also empties the log for the next check.
  expect(log.splice(0)).toEqual(['built 0', 'on 0', 'built 2', 'off 0', 'on 2', 'off 2', 'on 0'])
  month.value++
  await nextTick()
  // Pane 2 is hidden, so even if it is rebuilt for the new key, it must not start.
  expect(log).not.toContain('on 2')
})

// The first move settles the direction, the last one the distance. [-20, 2] is clearly sideways,
// so the later drift to [-90, 70] still counts, and 90 pixels exceed the 50 needed. [-3, 20] is
// mostly downward and ends the swipe at once, however far the finger then goes sideways.
it.each([
  ['a swipe to the left shows the next tab', 'p', [-20, 2], [-90, 70], 1],
  ['a swipe past the first tab changes nothing', 'p', [20, 0], [90, 0], 0],
  ['a short move changes nothing', 'p', [-20, 0], [-30, 0], 0],
  ['a pull down that drifts sideways changes nothing', 'p', [-3, 20], [-150, 30], 0],
  ['a swipe in a text field changes nothing', 'input', [-20, 0], [-90, 0], 0],
])('%s', async (_name, selector, first, last, tab) => {
  const { page, chosen } = show()
  // Touches start at 200, well away from the strip at the left edge where swipes are ignored.
  const at = ([x, y]: number[]) => ({ touches: [{ clientX: 200 + x, clientY: 200 + y }] })
  const target = page.get(selector)
  await target.trigger('touchstart', at([0, 0]))
  for (const point of [first, last]) await target.trigger('touchmove', at(point))
  await target.trigger('touchend')
  expect(chosen.value).toBe(tab)
})
