/*
 * Turns a rebate record into the texts and the tone that show its kind, gain and state.
 */
import { amountOrDash, withSign } from '#common'
import type { Tone } from '#common/controls'
import { t } from '#shell/i18n'
import type { RebateRecord } from '../requests'

/**
 * Any type but 1, even a missing one, reads as second level.
 */
export const kindOf = ({ rebateType }: RebateRecord) => t(rebateType === 1 ? '一级返佣' : '二级返佣')

export const gainOf = ({ amount }: RebateRecord) => withSign('+', amountOrDash(amount))

export const stateOf = ({ settlementStatus }: RebateRecord): { tone: Tone; status: string } =>
  settlementStatus ? { tone: 'good', status: t('已结算') } : { tone: 'waiting', status: t('待结算') }
