import BigNumber from 'bignumber.js'
import type { Amount, Id, PageQuery } from '#common/server/records'
import { sum } from '#simulator/server/amounts'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { nextId, slice, type World } from '#simulator/server/world'
import { changeQuota, quotaCauses } from '../Tillbox/quota'

/**
 * Simulates envelopes and lucky envelopes. Neither is a coin. Envelopes are bought in the host app, and pay for bets
 * and raffles. Lucky envelopes are won and have bills of their own. They pay for bets, or are exchanged for Brix or
 * USDT.
 */

const envelopes = slice('lottery envelopes', (world) => ({ held: world.user.isNew ? 0 : 136 }))

export const envelopesOf = (world: World) => envelopes(world).held

/** Adds envelopes, or takes them if `amount` is negative. Refuses if there are too few. */
export function changeEnvelopes(world: World, amount: Amount) {
  const held = new BigNumber(envelopesOf(world)).plus(amount)
  if (!held.gte(0)) refuse(260021, 'You have too few envelopes')
  envelopes(world).held = held.toNumber()
}

export const luckyEnvelopeCauses = { bet: 1, toBrix: 2, toUsdt: 3, lucky3Reward: 4, ticketReward: 5 } as const

interface Cause {
  billType: number
  betType?: number
  /** The id of the claimed win, if the envelopes are a prize of the ticket lottery. */
  associationId?: Id
  /** For a bet: `id` and `betDeductYaroAmount`. For a Lucky3 reward: `betPeriod` and `betPeriodRound`. */
  extra?: Record<string, Amount>
}

export interface LuckyEnvelopeBill extends Cause {
  id: string
  quantity: string
  /** 1 = gained, 0 = spent. */
  operationType: 0 | 1
  createAt: number
}

const bills = slice('lucky envelope bills', (): LuckyEnvelopeBill[] => [])

const total = (world: World, operationType: number) =>
  sum(bills(world).flatMap((bill) => (bill.operationType === operationType ? bill.quantity : [])))

export const luckyEnvelopesOf = (world: World) => total(world, 1).minus(total(world, 0))

/**
 * Adds lucky envelopes, or takes them if `quantity` is negative, and writes a bill. Refuses if there are too few. For
 * the history of a new world, `createAt` is in the past.
 */
export function bookLuckyEnvelopes(
  world: World,
  { quantity, createAt = Date.now(), ...cause }: Cause & { quantity: Amount; createAt?: number },
): LuckyEnvelopeBill {
  const change = new BigNumber(quantity)
  if (!luckyEnvelopesOf(world).plus(change).gte(0)) refuse(260022, 'You have too few lucky envelopes')
  const bill: LuckyEnvelopeBill = {
    id: String(nextId(world, 'lucky envelope bill')),
    quantity: change.abs().toFixed(),
    operationType: change.isNegative() ? 0 : 1,
    createAt,
    ...cause,
  }
  bills(world).push(bill)
  return bill
}

const rules = { limit: 10, utPrice: '0.1', usdtFeeRate: '0.05', brixFeeRate: '0.02' }

/** The business type that exchanges of lucky envelopes have in the wallet's bills. */
const EXCHANGED = 76

export function exchangeLuckyEnvelopes(world: World, coinType: number, quantity: number, createAt = Date.now()) {
  if (coinType !== 1 && coinType !== 2) refuse(100404, 'This coin is not supported')
  if (!Number.isInteger(quantity) || quantity < rules.limit) refuse(260023, `Exchange at least ${rules.limit}`)
  const feeRate = coinType === 1 ? rules.brixFeeRate : rules.usdtFeeRate
  const gross = new BigNumber(rules.utPrice).times(quantity)
  const net = gross.minus(gross.times(feeRate).decimalPlaces(4, BigNumber.ROUND_UP))
  const amount = net.div(priceOf(world, coinType)).decimalPlaces(4, BigNumber.ROUND_DOWN).toFixed()
  const { id } = bookLuckyEnvelopes(world, {
    quantity: -quantity,
    billType: coinType === 1 ? luckyEnvelopeCauses.toBrix : luckyEnvelopeCauses.toUsdt,
    createAt,
    extra: {
      quantity,
      exchangeCoin: coinType,
      exchangeFeeRate: feeRate,
      exchangeUtRate: rules.utPrice,
      utRate: priceOf(world, coinType),
      actualExchangeAmount: amount,
      withdrawQuota: net.toFixed(),
    },
  })
  const description = 'Lucky envelopes exchanged'
  book(world, { coinType, amount, businessType: EXCHANGED, description, associationId: id, createAt })
  changeQuota(world, {
    coinType: 2,
    quota: net.toFixed(),
    billType: quotaCauses.envelopes,
    associationId: id,
    createAt,
  })
  return id
}

function summary(world: World) {
  const exchanges = bills(world).filter(({ extra }) => extra?.withdrawQuota)
  return {
    residualEnvelope: luckyEnvelopesOf(world).toFixed(),
    totalEnvelope: total(world, 1).toFixed(),
    exchange: sum(exchanges.map(({ quantity }) => quantity)).toFixed(),
    freeWithdrawQuota: sum(exchanges.map(({ extra }) => extra?.withdrawQuota ?? 0)).toFixed(),
  }
}

export default feature({
  endpoints: [
    endpoint('POST', '/user/envelope/balance', (world) => ({ residualEnvelope: envelopesOf(world) })),
    endpoint('POST', '/lucky/yaro/info', summary),
    endpoint('GET', '/lucky/yaro/exchange/config', (world) => ({
      ...rules,
      brix2UsdtRate: priceOf(world, 1),
      brixPrice: new BigNumber(rules.utPrice).div(priceOf(world, 1)).toFixed(),
      supportCoinTypes: ['1', '2'],
    })),
    endpoint<{ coinType: number; quantity: number }>('POST', '/lucky/yaro/exchange', (world, { body }) =>
      exchangeLuckyEnvelopes(world, body.coinType, body.quantity),
    ),
    endpoint<PageQuery & { operationType: number }>('POST', '/lucky/yaro/bill/page', (world, { body }) =>
      paged(
        bills(world)
          .filter(({ operationType }) => operationType === body.operationType)
          .sort((a, b) => b.createAt - a.createAt),
        body,
      ),
    ),
    endpoint<{ id: Id }>(
      'POST',
      '/lucky/yaro/bill/detail',
      (world, { body }) =>
        bills(world).find(({ id }) => id === String(body.id)) ?? refuse(100404, 'There is no such bill'),
    ),
  ],

  operator: {
    'Buy 100 envelopes': (world) => {
      changeEnvelopes(world, 100)
      return `${envelopesOf(world)} envelopes`
    },
  },
})
