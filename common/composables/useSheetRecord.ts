import { watch, type Ref } from 'vue'
import { followPayments } from '../action/payments'
import { useRecord } from './useRecord'

/** Prices and terms of a sheet: asked anew at every opening, and from the first one on when they may have changed. */
export function useSheetRecord<Answer>(isOpen: Ref<boolean>, request: () => Promise<Answer>) {
  const loaded = useRecord(request)
  let wasOpen = false
  function open() {
    wasOpen = true
    void loaded.restart()
  }
  watch(isOpen, (now) => now && open(), { immediate: true })
  followPayments({
    restart: () => wasOpen && loaded.restart(),
    replace: () => wasOpen && loaded.replace(),
    reload: () => wasOpen && loaded.reload(),
  })
  return loaded
}
