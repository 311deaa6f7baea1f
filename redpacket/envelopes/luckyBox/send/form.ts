import { BigNumber } from 'bignumber.js'
import type { Amount, Id } from '#common'
import { formatMoment } from '#common/format/time'
import type { MessageParams } from '#common/i18n/createMessages'
import { decimal } from '#common/money/amounts'
import type { Coin } from '#shell/coins'
import type { Key } from '#shell/i18n'
import { LuckyBoxLotteryType } from '../codes'
import type { LuckyBoxCoinLimit, LuckyBoxDraft, LuckyBoxRule } from '../requests'

export interface LuckyPrizeDraft {
  coin: Coin
  /** The number of winners. */
  count: number
  amountPerCount: string
}

export interface BoxEntries {
  isPaid: boolean
  target: string
  closeAt?: number
  /** How often one person can join the box. */
  perPerson: number
  price: string
  priceCoin?: Coin
  prizes: LuckyPrizeDraft[]
  message: string
}

/** A box that has just been created, with its message. */
export interface NewBox {
  id: Id
  blessText: string
}

export type Problem = [Key, MessageParams?]
export type Field = 'target' | 'closeAt' | 'perPerson' | 'price' | 'prizes'

export const END_TIME = 'YYYY-MM-DD HH:mm'
export const MOST_PRIZES = 3
export const MINUTE_MS = 60_000

export const totalOf = ({ amountPerCount, count }: Omit<LuckyPrizeDraft, 'coin'>) =>
  decimal(amountPerCount).times(count)

/** The total cost of the prizes in each token, sorted by coin type. */
export function totalsOf(prizes: LuckyPrizeDraft[]) {
  const totals = new Map<number, { coin: Coin; total: BigNumber }>()
  for (const prize of prizes) {
    const { coin } = prize
    totals.set(coin.coinType, { coin, total: totalOf(prize).plus(totals.get(coin.coinType)?.total ?? 0) })
  }
  return [...totals.values()].sort((a, b) => a.coin.coinType - b.coin.coinType)
}

/** The highest number of participations that the rule allows one person. Undefined if there is no limit. */
export function mostPerPerson(target: string, { maxJoinVotesPercent, minJoinVotes }: LuckyBoxRule) {
  if (!Number(target) || !maxJoinVotesPercent) return undefined
  return Math.max(
    decimal(target).times(maxJoinVotesPercent).integerValue(BigNumber.ROUND_DOWN).toNumber(),
    minJoinVotes ?? 0,
  )
}

/** Checks an amount against the limits of its token. Returns `below` or `above` with the broken limit. 0 means no limit. */
export function brokenLimit(
  amount: Amount,
  coin: Coin | undefined,
  limits: LuckyBoxCoinLimit[],
  below: Key,
  above: Key,
): Problem | undefined {
  const limit = limits.find(({ coinType }) => Number(coinType) === Number(coin?.coinType))
  const [least, most] = [decimal(limit?.minPayFee), decimal(limit?.maxPayFee)]
  if (decimal(amount).lt(least)) return [below, { amount: least.toFixed() }]
  if (most.gt(0) && decimal(amount).gt(most)) return [above, { amount: most.toFixed() }]
}

const missing: Problem = ['luckyBox.Please enter']

function targetProblem(
  { target, prizes }: BoxEntries,
  { minVisitors, maxVisitors }: LuckyBoxRule,
): Problem | undefined {
  const count = Number(target)
  if (!count) return missing
  if (minVisitors && count < minVisitors)
    return ['luckyBox.The number of participants must not be fewer than', { amount: minVisitors }]
  if (maxVisitors && count > maxVisitors)
    return ['luckyBox.The number of participants cannot exceed', { amount: maxVisitors }]
  if (prizes.reduce((sum, prize) => sum + prize.count, 0) > count)
    return ['luckyBox.The number of participants must exceed the sum']
}

/** Extra time before the earliest end time, for the duration of the request and for phones with a slow clock. */
const LEEWAY_MS = MINUTE_MS / 2

/** The earliest end time that is still valid when the request arrives. End times are whole minutes. */
export const earliestEnd = ({ minCloseDuration }: LuckyBoxRule, now = Date.now()) =>
  Math.ceil((now + LEEWAY_MS) / MINUTE_MS + Number(minCloseDuration ?? 0)) * MINUTE_MS

/** The latest time to send a box that ends at `closeAt`. */
export const latestSendTime = (closeAt: number, { minCloseDuration }: LuckyBoxRule) =>
  closeAt - LEEWAY_MS - Number(minCloseDuration ?? 0) * MINUTE_MS

/** The end time to send for a new box: the chosen one or, if that has come too close, the earliest valid one. */
export const validEnd = (closeAt: number, rule: LuckyBoxRule, now = Date.now()) =>
  Math.max(closeAt, earliestEnd(rule, now))

function endProblem({ closeAt }: BoxEntries, rule: LuckyBoxRule, now: number): Problem | undefined {
  const { minCloseDuration, maxCloseDuration } = rule
  if (!closeAt) return missing
  if (!minCloseDuration || !maxCloseDuration) return undefined
  if (closeAt < now + minCloseDuration * MINUTE_MS)
    return ['luckyBox.The draw date cannot be earlier than', { time: formatMoment(earliestEnd(rule, now), END_TIME) }]
  const latest = now + maxCloseDuration * MINUTE_MS
  if (closeAt > latest) return ['luckyBox.The draw date cannot be later than', { time: formatMoment(latest, END_TIME) }]
}

function perPersonProblem({ target, perPerson }: BoxEntries, rule: LuckyBoxRule): Problem | undefined {
  const most = mostPerPerson(target, rule)
  if (!rule.minJoinVotes || !most) return undefined
  if (perPerson < rule.minJoinVotes)
    return ['luckyBox.Exceeding the maximum limit times', { amount: rule.minJoinVotes }]
  if (perPerson > most) return ['luckyBox.Exceeding the maximum limit times', { amount: most }]
}

function priceProblem({ price, priceCoin }: BoxEntries, limits: LuckyBoxCoinLimit[]): Problem | undefined {
  if (!decimal(price).gt(0)) return missing
  if (!priceCoin) return ['redEnvelope.XZDB']
  return brokenLimit(
    price,
    priceCoin,
    limits,
    'luckyBox.Minimum amount per participation',
    'luckyBox.Maximum amount per participation',
  )
}

export const problemsOf = (
  entries: BoxEntries,
  rule: LuckyBoxRule,
  priceLimits: LuckyBoxCoinLimit[],
  now: number,
): Record<Field, Problem | undefined> => ({
  target: targetProblem(entries, rule),
  closeAt: endProblem(entries, rule, now),
  perPerson: entries.isPaid ? perPersonProblem(entries, rule) : undefined,
  price: entries.isPaid ? priceProblem(entries, priceLimits) : undefined,
  prizes: entries.prizes.length ? undefined : ['luckyBox.Please add awards'],
})

export const draftOf = (entries: BoxEntries): LuckyBoxDraft => ({
  joinVisitors: Number(entries.target),
  activityCloseAt: entries.closeAt ?? 0,
  lotteryType: entries.isPaid ? LuckyBoxLotteryType.paid : LuckyBoxLotteryType.free,
  ...(entries.isPaid && {
    joinVotes: entries.perPerson,
    joinCostFee: Number(entries.price),
    coinType: entries.priceCoin?.coinType,
  }),
  awardItems: entries.prizes.map(({ coin, amountPerCount, count }, index) => ({
    awardRound: index + 1,
    coinType: coin.coinType,
    perAwardFee: Number(amountPerCount),
    awardVotes: count,
  })),
  activityBlessing: entries.message,
})
