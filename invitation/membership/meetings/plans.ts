import { decimal, isKnown, roundDown, type Amount } from '#common'
import { t } from '#shell/i18n'
import type { MemberPayInfo } from './requests'

export const [DOWNGRADE, RENEWAL, UPGRADE] = [0, 2, 3]

/**
 * Returns whether a package is a renewal, an upgrade or a downgrade for the user. Undefined if the server's answer leaves
 * this out, so that it isn't mistaken for 0, a downgrade.
 */
export const verdictOf = (payInfo?: MemberPayInfo) =>
  isKnown(payInfo?.payBizType) ? Number(payInfo?.payBizType) : undefined

export const isPayable = (payInfo?: MemberPayInfo) => isKnown(payInfo?.payAmount) && verdictOf(payInfo) !== DOWNGRADE

/** Reads codes that are 1 or 2. Depending on the code, 1 means chat member, monthly package or Brix. */
export const isOne = (code?: number) => Number(code) === 1

export const typeName = (memberType?: number) => t(isOne(memberType) ? '畅聊会员' : '尊享会员')
export const cardName = (memberPackageType?: number) => t(isOne(memberPackageType) ? '月卡' : '年卡')
export const cardDays = (memberPackageType?: number) => (isOne(memberPackageType) ? 30 : 360)
export const coinName = (coinType?: number) => (isOne(coinType) ? 'BRIX' : 'USDT')
export const sizeText = (scale?: number) => `${scale ?? '--'} ${t('人')}`.trim()

export const rateText = (price?: Amount) => `1BRIX = ${decimal(price).gt(0) ? `${decimal(price).toFixed()}USDT` : '--'}`

/**
 * Returns a discount as the texts need it: in Chinese, the tenths of the price that are paid, otherwise the percentage that
 * is saved. Empty without a discount.
 */
export function discountOf(payDiscount: Amount | undefined, inChinese: boolean): string {
  const paid = decimal(payDiscount)
  if (paid.isZero() || paid.eq(1)) return ''
  return inChinese
    ? roundDown(paid.times(10), 2)
    : `${decimal(100)
        .minus(roundDown(paid.times(100), 2))
        .toFixed()}%`
}
