import { ref } from 'vue'
import { amountOrDash, coveredBy, toast, useAction, type LoadedRecord } from '#common'
import { t } from '#shell/i18n'
import type { GachaBalance } from './requests'

/**
 * Opens `ExchangeModal` if the user has enough lucky value for one draw. Otherwise shows the text of `lacking` as a
 * toast.
 */
export function useLuckExchange(
  balance: LoadedRecord<GachaBalance>,
  lacking = (price: string) => t('當前幸運值不足{num}', { num: price }),
) {
  const isExchangeShown = ref(false)
  const price = () => balance.record.value?.needCount
  const { busy: isOpening, run: openExchange } = useAction({
    guards: [
      coveredBy({
        balance: () => balance.record.value?.residual,
        reload: balance.reload,
        cost: price,
        short: () => toast(lacking(amountOrDash(price()))),
      }),
    ],
    done: () => void (isExchangeShown.value = true),
  })
  return { isExchangeShown, isOpening, openExchange }
}
