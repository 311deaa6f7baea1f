import { watch, type Ref } from 'vue'
import { toast, useShell } from '#common'

/**
 * Closes the sheets of an offer that has ended meanwhile, and says so: a tap in one of them may still wait for its answer.
 * After a refusal the server's own words, which say more, are still to be read.
 */
export function closeWhenOver(isOver: () => unknown, ...sheets: Ref<boolean>[]) {
  const { texts } = useShell()
  watch(isOver, (now) => {
    const open = sheets.filter((sheet) => now && sheet.value)
    for (const sheet of open) sheet.value = false
    if (open.length && !document.querySelector('.toast')) toast(texts.value.changed)
  })
}
