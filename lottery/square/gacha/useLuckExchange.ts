import { ref } from 'vue'
import { followPayments, toast, useRecord } from '#common'
import { t } from '#shell/i18n'
import { drawsToBuy } from './prizes'
import { ToyBalanceAPI } from './requests'

/** The balance of a records page, and its way into `ExchangeModal`. */
export function useLuckExchange() {
  const balance = useRecord(ToyBalanceAPI)
  void balance.reload()
  followPayments(balance)
  const exchanges = ref(false)

  function openExchange() {
    if (drawsToBuy(balance.record.value)) exchanges.value = true
    else toast(t('當前幸運值不足{num}', { num: balance.record.value?.needCount ?? '' }))
  }

  return { balance, exchanges, openExchange }
}
