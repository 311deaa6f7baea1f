import {
  amountOrDash,
  decimal,
  digitsAsSent,
  followPayments,
  isKnown,
  percentOf,
  roundHalfUp,
  useQuery,
  useRecordById,
  type Amount,
} from '#common'
import { readAfter } from '#common/server/recentChanges'
import type { Tone } from '#common/controls'
import { aboutCoin, t, type Key } from '#shell/i18n'
import { useMainStore } from '#shell/mainStore'
import { FinanceDetailApi, redeemedAt, type FinanceHolding } from './requests'

export const [RUNNING, MATURED, REDEEMING, REDEEMED] = [1, 2, 4, 5]

const DepositStatus: Record<number, [Key, Tone]> = {
  1: ['进行中', 'good'],
  2: ['待赎回', 'waiting'],
  3: ['平台确认中', 'bad'],
  4: ['赎回中', 'running'],
  5: ['已赎回', 'running'],
}

export const statusOf = ({ depositStatus }: FinanceHolding) => Number(depositStatus) || RUNNING

/** Whether the deposit has not been redeemed yet. */
export const isOpen = (holding: FinanceHolding) => statusOf(holding) <= MATURED

/** Whether a redeemed deposit was redeemed before the end of its term. */
export const wasRedeemedEarly = ({ holdDuration, duration }: FinanceHolding) => holdDuration !== duration

export function stateOf(holding: FinanceHolding): { status: string; tone: Tone } {
  const known = DepositStatus[statusOf(holding)]
  return known ? { status: t(known[0]), tone: known[1] } : { status: '-', tone: 'quiet' }
}

/** Formats a fraction as a percentage without the percent sign, for texts that contain the sign. */
export const percent = (fraction?: Amount) => (isKnown(fraction) ? percentOf(fraction, roundHalfUp) : '--')
export const rateText = (fraction?: Amount) => (isKnown(fraction) ? `${percent(fraction)}%` : '--')
export const usdt = (amount?: Amount) => `${amountOrDash(amount)} USDT`
/** Formats a fee. It says "No fee" only if the server has sent a fee of 0, and "--" if the fee is missing. */
export const feeText = (fee?: Amount, sign = '') =>
  !isKnown(fee) ? '--' : decimal(fee).gt(0) ? sign + usdt(fee) : t('免手续费')
export const usdtTitle = (key: Key) => aboutCoin('USDT', t(key))
export const daysText = (day?: number) => t('{day}天', { day: day ?? '--' })

/** Returns how many business days it takes until redeemed money arrives. */
export const arrivalDays = () => digitsAsSent(useMainStore().redeemRule.redeemIncomeDuration)

/**
 * Loads the deposit whose id is in the address. After a redemption, loads again if the answer is outdated and still shows
 * the deposit as open.
 */
export function useHolding() {
  const id = useQuery('id')
  const read = () => FinanceDetailApi(id)
  const holding = useRecordById(id, () =>
    readAfter(redeemedAt.get(id), read, (deposit) => !!deposit && isOpen(deposit)),
  )
  followPayments(holding)
  return { id, holding }
}
