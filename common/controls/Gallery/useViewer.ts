/*
 * Loads the viewer's code on demand and shows pictures with it, unless the page has been left or
 * another picture requested during the load.
 */
import { useLatest } from '#common/composables/useLatest'
import { useWhileShown } from '#common/composables/useWhileShown'
import { handleMissingCode } from '#common/notices/missingCode'
import { useShell } from '#common/shell'

const loadViewer = () => import('./viewer')

/** Returns a function that opens pictures full-screen, at the index `startPosition`. The viewer closes with its page. */
export function useViewer() {
  const { main, barInset, texts } = useShell()
  const begin = useLatest()
  let viewer: { close?: () => void } | undefined
  // Nothing happens on start. On leaving, `begin()` outdates a load still under way, so that no
  // viewer opens over the next page, and an open viewer is closed.
  useWhileShown(() => () => (begin(), viewer?.close?.()))

  return async function view(images: string[], startPosition: number) {
    const isLatest = begin()
    const code = await loadViewer().catch(() => undefined)
    if (!isLatest()) return
    if (!code) return handleMissingCode(loadViewer, texts.value)
    document.body.style.setProperty('--viewer-inset', barInset(main.BarHeight))
    viewer = code.showImagePreview({ images, startPosition, closeable: true })
  }
}
