import { watch, type Ref } from 'vue'
import { followPayments, useRecord } from '#common'

/** What a pay sheet sells, and for how much: asked for at each opening, and again whenever it may have changed. */
export function useOffer<Answer>(visible: Ref<boolean>, load: () => Promise<Answer>) {
  const offer = useRecord(load)
  // A page that has lost its own record and got it back builds its sheet anew, and already open.
  watch(visible, (isShown) => isShown && offer.restart(), { immediate: true })
  followPayments({
    restart: () => visible.value && offer.restart(),
    replace: () => visible.value && offer.replace(),
  })
  return offer
}
