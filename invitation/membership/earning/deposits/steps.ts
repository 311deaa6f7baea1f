import { dayText, timeText } from '#shell/format'
import { joined, t } from '#shell/i18n'
import { REDEEMED, statusOf } from '../holdings'
import type { FinanceHolding } from '../requests'

/** Returns the dates of a redeemed deposit. If it was redeemed `early`, the start and the end of its term are left out. */
export function redemptionSteps(holding: FinanceHolding, { early }: { early: boolean }) {
  const { createAt, interestStartDate, interestEndDate, redeemDate, redeemedIncomeAt } = holding
  const term = [
    { text: t('起息日'), value: dayText(interestStartDate) },
    { text: t('到期日'), value: dayText(interestEndDate) },
  ]
  return [
    { text: t('参与时间'), value: timeText(createAt) },
    ...(early ? [] : term),
    { text: t('赎回时间'), value: timeText(redeemDate) },
    statusOf(holding) === REDEEMED
      ? { text: joined(t(early ? '提前赎回至' : '到期赎回至'), t('站内资产')), value: timeText(redeemedIncomeAt) }
      : { text: t('预计到账时间'), value: dayText(redeemedIncomeAt), ahead: true },
  ]
}
