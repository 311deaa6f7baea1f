import { reactive, watch } from 'vue'
import {
  askUser,
  followPayments,
  pause,
  resultOf,
  rowsOf,
  tellUser,
  toast,
  useAction,
  usePagedList,
  usePayment,
  useRecord,
  useWhileShown,
} from '#common'
import { t, type Key } from '#shell/i18n'
import { brixBalance } from '#shell/requests'
import { activeRedemption, activeRedemptionCheck } from '../../assets/bills/requests'
import { createRecentChangesBy } from '#common/server/recentChanges'
import {
  brixExchangeStatistic,
  cancelExchangeRedemption,
  checkCanRedemption,
  PledgeStatus,
  redemptionRecords,
  type DividendStatistic,
} from './requests'

/** Error codes for which this page shows a dialog instead of a toast. */
const STILL_COOLING = 150012
const TOO_LATE_TO_CANCEL = 150013

/** Waits for the call and then another second, because the server takes a moment to show a change of the pledge. */
export async function untilSettled<Answer>(call: Promise<Answer>): Promise<Answer> {
  const answer = await call
  await pause(1000)
  return answer
}

/**
 * The user's latest redemptions and cancellations. For some seconds, the server's answers may not contain them yet, so
 * the page adds them to these answers.
 */
export const pledgeChanges = createRecentChangesBy<DividendStatistic>('pledgeStatus')

const askToConfirm = (message: Key) =>
  askUser({ message: t(message), no: t('record.cancel'), yes: t('record.confrim') })

/** The data of the energy conversion, and the actions on its pledge and its activation deposit. */
export function useDividends() {
  const statistic = useRecord(async () => pledgeChanges.applyTo(await resultOf(brixExchangeStatistic({}))))
  const account = useRecord(() => brixBalance({}))
  const deposit = useRecord(activeRedemptionCheck)
  const redemptions = usePagedList({ load: (page) => rowsOf(redemptionRecords(page)) })
  followPayments(statistic, account, deposit, redemptions)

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

  const open = reactive({ quote: false, result: false })
  const whenClosed = (sheet: keyof typeof open, reload: () => unknown) =>
    watch(
      () => open[sheet],
      (isShown) => isShown || reload(),
    )
  whenClosed('quote', statistic.reload)
  whenClosed('result', checkActivation)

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
      else void statistic.replace()
      return code === STILL_COOLING
    },
  })

  const cancelRedemption = usePayment({
    name: 'cancelling of a redemption',
    guards: [({ wait }) => wait(askToConfirm('record.isRedemptionTips'))],
    send: () => untilSettled(cancelExchangeRedemption({})),
    empty: null,
    booked: () => pledgeChanges.note({ pledgeStatus: PledgeStatus.redeeming }, { pledgeStatus: PledgeStatus.held }),
    done: () => toast(t('CZCG')),
    refused({ code, message }) {
      if (code === TOO_LATE_TO_CANCEL)
        void tellUser({ message: message || t('SB'), button: t('popup.Iknow') }).then(statistic.reload)
      return code === TOO_LATE_TO_CANCEL
    },
  })

  const redeemDeposit = usePayment({
    name: 'redemption of the activation fee',
    guards: [({ wait }) => wait(askToConfirm('您将赎回您的激活金0.05BRIX'))],
    send: activeRedemption,
    empty: null,
    done: () => (open.result = true),
  })

  return { statistic, account, deposit, redemptions, load, open, redeemPledge, cancelRedemption, redeemDeposit }
}
