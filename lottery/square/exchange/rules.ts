import { BigNumber } from 'bignumber.js'
import { amountOrDash, decimal, isKnown, percentOf, roundDown, type AmountLike } from '#common'
import { t, type Key } from '#shell/i18n'
import type { LuckyYaroBill, LuckyYaroExchangeConfig } from '../../lucky3/replies'
import { BRIX } from '../parts/coins'

export const feeRateOf = (config: LuckyYaroExchangeConfig, coinType: number) =>
  coinType === BRIX ? config.brixFeeRate : config.usdtFeeRate

/**
 * What a number of lucky envelopes is exchanged for: an amount of the coin, and a quota for withdrawals without a fee.
 * Undefined if the rate or the fee is unknown.
 */
export function quote(config: LuckyYaroExchangeConfig | undefined, coinType: number, quantity: AmountLike) {
  const usdtPerCoin = decimal(coinType === BRIX ? config?.brix2UsdtRate : 1)
  if (!config || !isKnown(config.utPrice) || !isKnown(feeRateOf(config, coinType)) || !usdtPerCoin.gt(0))
    return undefined
  const gross = decimal(quantity).times(config.utPrice)
  const fee = gross.times(decimal(feeRateOf(config, coinType))).decimalPlaces(4, BigNumber.ROUND_UP)
  const net = gross.minus(fee)
  return { amount: roundDown(net.div(usdtPerCoin), 4), quota: net.toFixed() }
}

/** A fee in percent, or "--" if it is unknown. */
export const feePercent = (rate: AmountLike) => (isKnown(rate) ? percentOf(rate) : '--')

/** The price of one lucky envelope in a past exchange, in the coin that the user got. */
export const rateOf = ({ exchangeUtRate, utRate }: NonNullable<LuckyYaroBill['extra']>) =>
  isKnown(exchangeUtRate) ? amountOrDash(decimal(exchangeUtRate).div(decimal(utRate)), 4) : '--'

const BETS: Partial<Record<number, Key>> = { 1: '猜大小', 2: '猜区间', 3: '猜相同' }
const BILLS: Partial<Record<number, Key>> = { 2: '兑换Brix', 3: '兑换USDT', 4: '领取幸运3奖励', 5: '领取奖券奖励' }

export function billTitle({ billType, betType }: LuckyYaroBill) {
  const key = billType === 1 ? BETS[betType ?? 0] : BILLS[billType]
  return key ? t(key) : '-'
}
