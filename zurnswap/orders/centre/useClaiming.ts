import { ref } from 'vue'
import { isKnown, toast, useAction, type LoadedRecord } from '#common'
import { t } from '#shell/i18n'
import type { ListingTradeData } from '../records'

/** Opens the sheet that claims back all expired orders. Reloads the overview first, since more orders may have expired. */
export function useClaiming(figures: LoadedRecord<ListingTradeData>) {
  const isSheetOpen = ref(false)
  const { busy, run } = useAction({
    guards: [
      // Show an error if the answer leaves out the count: there may still be orders to claim.
      async ({ wait }) =>
        ((await wait(figures.reload())) && isKnown(figures.record.value?.waitReceiveOrderCount)) ||
        toast(t('网络异常，请稍后重试')),
      () => Boolean(figures.record.value?.waitReceiveOrderCount) || toast(t('暂无可领回的订单')),
    ],
    done: () => (isSheetOpen.value = true),
  })
  return { isSheetOpen, isChecking: busy, openSheet: run }
}
