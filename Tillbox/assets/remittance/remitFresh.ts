import { onScopeDispose } from 'vue'

const listeners = new Set<() => void>()

/** Tells the list of remittances, which is kept while other pages show, to load again. */
export function remitFresh() {
  for (const listener of listeners) listener()
}

export function onRemitFresh(listener: () => void) {
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
}
