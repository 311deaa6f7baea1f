/*
 * Words the fee of a quote: zero reads as no fee, 0.5 as 50%.
 */
import { decimal, percentOf } from '#common'
import { t } from '#shell/i18n'
import { plainAmount } from '../format'
import type { GiftEnvelopeCalcItem } from '../records'

export const feeText = ({ feeRate }: GiftEnvelopeCalcItem) =>
  decimal(feeRate).isZero() ? t('免手续费') : `${t('手续费')} ${plainAmount(percentOf(feeRate))}%`
