import { watch, type Ref } from 'vue'
import { followPayments } from '../action/payments'
import { useRecord } from './useRecord'

/**
 * Loads the prices or terms that a sheet shows: each time the sheet opens and, while it is open, whenever `followPayments`
 * reloads data, such as after a payment.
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
