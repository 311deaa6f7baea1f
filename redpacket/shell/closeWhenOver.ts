import { watch, type Ref } from 'vue'
import { isToastShown, toast, useShell } from '#common'
import { openLayers } from '#common/action/layers'

/**
 * Closes the sheets of an offer that has ended meanwhile, and says so, unless more is said: by the server's own words after
 * a refusal, or by the outcome of a request that is still out, and may itself have ended the offer.
 */
export function closeWhenOver(isOver: () => unknown, ...sheets: Ref<boolean>[]) {
  const { texts } = useShell()
  watch(isOver, (now) => {
    const open = sheets.filter((sheet) => now && sheet.value)
    const isRequestOut = openLayers.some(({ held }) => held.value)
    for (const sheet of open) sheet.value = false
    if (open.length && !isRequestOut && !isToastShown()) toast(texts.value.changed)
  })
}
