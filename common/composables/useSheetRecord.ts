import { watch, type Ref } from 'vue'
import { followPayments } from '../action/payments'
import { useRecord } from './useRecord'

/**
 * Loads the prices or terms that a sheet shows: each time it opens, and while it is open, after everything that reloads
 * `followPayments`.
 */
export function useSheetRecord<Answer>(isOpen: Ref<boolean>, request: () => Promise<Answer>) {
  const loaded = useRecord(request)
  const whileOpen = (load: () => unknown) => () => isOpen.value && load()
  watch(isOpen, whileOpen(loaded.restart), { immediate: true })
  followPayments({
    restart: whileOpen(loaded.restart),
    replace: whileOpen(loaded.replace),
    reload: whileOpen(loaded.reload),
  })
  return loaded
}
