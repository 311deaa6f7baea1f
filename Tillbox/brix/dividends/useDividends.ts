import { reactive, ref, watch } from 'vue'
import { askUser, tellUser, toast, useAction, useRecord, useWhileShown } from '#common'
import { t, type Key } from '#shell/i18n'
import { brixBalance } from '#shell/requests'
import { activeRedemption, activeRedemptionCheck } from '../../assets/bills/requests'
import { brixExchangeStatistic, cancelExchangeRedemption, checkCanRedemption } from './requests'

/** Refusals with words of their own. */
const STILL_COOLING = 150012
const TOO_LATE_TO_CANCEL = 150013

/** The server takes a moment to show what has been done to the pledge. */
export const settled = () => new Promise((resolve) => setTimeout(resolve, 1000))

const agrees = (message: Key) => askUser({ message: t(message), no: t('record.cancel'), yes: t('record.confrim') })

/** The sums of the energy conversion, and what can be done with its pledge and its activation deposit. */
export function useDividends() {
  const statistic = useRecord(() => brixExchangeStatistic({}))
  const account = useRecord(() => brixBalance({}))
  const deposit = useRecord(activeRedemptionCheck)

  async function checkActivation() {
    if ((await account.reload()) && account.record.value?.userBrixActiveStatus) await deposit.reload()
  }

  const load = () => void Promise.all([statistic.reload(), deposit.reload(), checkActivation()])
  load()
  let wasLeft = false
  useWhileShown(() => {
    if (wasLeft) load()
    return () => (wasLeft = true)
  })

  /** Counts up when the list of redemptions is out of date. */
  const redemptionEdition = ref(0)
  function reloadPledge() {
    redemptionEdition.value++
    return statistic.reload()
  }

  const open = reactive({ quote: false, result: false })
  watch(
    () => open.quote,
    (isShown) => isShown || statistic.reload(),
  )
  watch(
    () => open.result,
    (isShown) => isShown || checkActivation(),
  )

  const redeemEarly = useAction({
    guards: [
      ({ wait }) =>
        wait(
          askUser({
            title: t('record.tip'),
            message: t('是否确认赎回？'),
            no: t('record.cancel'),
            yes: t('record.redemption'),
          }),
        ),
    ],
    done: () => (open.quote = true),
  })

  const redeemPledge = useAction({
    send: () => checkCanRedemption({}),
    done: () => (open.quote = true),
    refused({ code }) {
      if (code === STILL_COOLING) void redeemEarly.run()
      return code === STILL_COOLING
    },
  })

  const cancelRedemption = useAction({
    guards: [({ wait }) => wait(agrees('record.isRedemptionTips'))],
    send: () => cancelExchangeRedemption({}),
    done: () => toast(t('CZCG')),
    refused({ code, message }) {
      if (code === TOO_LATE_TO_CANCEL)
        void tellUser({ message: message || t('SB'), button: t('popup.Iknow') }).then(reloadPledge)
      return code === TOO_LATE_TO_CANCEL
    },
    reload: () => settled().then(reloadPledge),
  })

  const redeemDeposit = useAction({
    guards: [({ wait }) => wait(agrees('您将赎回您的激活金0.05BRIX'))],
    send: activeRedemption,
    done: () => (open.result = true),
    reload: deposit.reload,
  })

  return { statistic, account, deposit, load, redemptionEdition, open, redeemPledge, cancelRedemption, redeemDeposit }
}
