import { listOf } from '#common'
import { t } from '#shell/i18n'
import type { RemittanceInfo, RemittanceRule } from '../identity/requests'

export const accountType = { alipay: 0, bankCard: 1 } as const

/** An account of the user that a remittance can be paid to. */
export interface PayoutWay {
  type: (typeof accountType)[keyof typeof accountType]
  /** "Alipay" or the name of the card's bank. */
  name: string
  /** The full card number or Alipay account. */
  account: string
}

/** Returns the user's payout accounts. The first one is preselected. Without an identity, there are none. */
export function payoutWays({ authenticationInfo, remittanceUserBankCards, alipayAccount }: RemittanceInfo = {}) {
  if (!authenticationInfo) return []
  const ways = listOf(remittanceUserBankCards).flatMap(({ bankName, bankCardId }): PayoutWay[] =>
    bankCardId ? [{ type: accountType.bankCard, name: bankName ?? '', account: bankCardId }] : [],
  )
  if (alipayAccount) ways.push({ type: accountType.alipay, name: t('IdentityEntry.ZFB'), account: alipayAccount })
  return ways
}

export const kindOf = ({ type }: PayoutWay) => (type === accountType.alipay ? 'alipay' : 'card')

/** Returns how many minutes a payout takes, or undefined if that is unknown. 0 is a valid answer. */
export const arrivalMinutes = ({ type }: PayoutWay, rule: RemittanceRule | undefined) =>
  (type === accountType.alipay ? rule?.alipayArrivalTime : rule?.bankcardArrivalTime) ?? undefined
