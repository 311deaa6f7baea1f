import { amountOrDash } from '#common'
import { t } from '#shell/i18n'
import type { Limits } from './amounts'

/** Returns the message that says which limit an amount breaks. */
export const limitText = (broken: 'minimum' | 'maximum', limits: Limits | undefined, token = '') =>
  broken === 'minimum'
    ? t('单笔提现金额不能低于：{num} {token}', { num: amountOrDash(limits?.minLimit), token })
    : t('单笔提现金额不能超过：{num} {token}', { num: amountOrDash(limits?.maxAmount), token })
