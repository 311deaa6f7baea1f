import { ref } from 'vue'
import { createChanges } from '#common'
import { BindInviterApi } from '../requests'

/** Two tabs offer the binding and show the inviter: both follow a binding, whichever it began on. */
export const { edition: bindingEdition, note: noteBinding } = createChanges()

/** A binding is for good: while the request of one is out, the other tab sends none. */
export const isBeingBound = ref(false)

export function bindInviter(order: { inviterCode: string }) {
  isBeingBound.value = true
  return BindInviterApi(order).finally(() => (isBeingBound.value = false))
}
