import { onScopeDispose } from 'vue'

/** `refreshList`: one of the user's orders has changed. `refreshDeals`: the user has made a deal. */
type OrderEvent = 'refreshList' | 'refreshDeals'

const handlers: Record<OrderEvent, Set<() => unknown>> = { refreshList: new Set(), refreshDeals: new Set() }

/** Tells the order centre, which is kept behind the other pages, what they have changed. */
export const emitter = {
  /** For as long as the calling component lives. */
  on(name: OrderEvent, handler: () => unknown) {
    handlers[name].add(handler)
    onScopeDispose(() => handlers[name].delete(handler))
  },
  emit: (name: OrderEvent) => handlers[name].forEach((handler) => handler()),
}
