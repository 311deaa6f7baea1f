import { watch, type Ref } from 'vue'
import { isToastShown, toast, useShell } from '#common'
import { openLayers } from '#common/action/layers'

/**
 * Closes the sheets when `isOver` turns true, for example because a game has started, and shows a toast that things
 * have changed. There is no such toast if another one already shows, or if a request is in flight, since the outcome of
 * the request will be shown.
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
