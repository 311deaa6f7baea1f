import { watch, type Ref } from 'vue'
import { followPayments, useRecord } from '#common'

/** Prices and terms of a sheet: asked anew at every opening, and when they may have changed since. */
export function useSheetRecord<Answer>(isOpen: Ref<boolean>, request: () => Promise<Answer>) {
  const loaded = useRecord(request)
  watch(isOpen, (now) => now && loaded.restart(), { immediate: true })
  followPayments({
    restart: () => isOpen.value && loaded.restart(),
    replace: () => isOpen.value && loaded.replace(),
  })
  return loaded
}
