import { watch, type Ref } from 'vue'
import { followPayments } from '../action/payments'
import { useRecord } from './useRecord'

/** Prices and terms of a sheet: asked anew at every opening, and while it is open when they may have changed. */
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
