import BigNumber from 'bignumber.js'
import { addressOf, transactionHashOf } from '#simulator/invented'
import { book, freeze, type Bill } from '#simulator/server/ledger'
import { DAY, daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

/**
 * Simulates the user's stakes. Staked Brix stay frozen until their redemption has been credited. Rewards are booked as
 * income.
 */

export const [RUNNING, MATURED, REDEEMING, CREDITED, REINVESTED, UPGRADED] = [0, 1, 2, 3, 4, 5]
export const CUSTOM = 5

export const packages = [
  { pledgeTime: 3, rate: '0.1', pledgeLimit: '100', zhDesc: '短期穩贏', enDesc: 'Short-term wins' },
  { pledgeTime: 6, rate: '0.11', pledgeLimit: '100', zhDesc: '安穩省心', enDesc: 'Worry-free' },
  { pledgeTime: 12, rate: '0.12', pledgeLimit: '500', zhDesc: '穩中求進', enDesc: 'Steady gains' },
  { pledgeTime: 24, rate: '0.15', pledgeLimit: '1000', zhDesc: '最高收益', enDesc: 'Highest yield' },
  { pledgeTime: null, rate: '0.135', pledgeLimit: '1000', zhDesc: '天數自選', enDesc: 'Your own term' },
].map((terms, index) => ({
  id: index + 1,
  pledgeType: index + 1,
  customPackage: index + 1 === CUSTOM,
  limitPledgeDay: index + 1 === CUSTOM ? 360 : 0,
  enable: true,
  ...terms,
}))

export interface Stake {
  id: string
  pledgeType: number
  /** How the stake came about: 0 = joined, 1 = re-invested, 2 = upgraded. */
  pledgeMethod: number
  pledgeStatus: number
  pledgeAmount: string
  pledgeDays: number
  issueDays: number
  rate: string
  createAt: number
  /** The platform has declared this stake invalid. It can't be upgraded. */
  falsePledge?: boolean
  redeemTime?: number
  redeemSuccessTime?: number
  updateAt?: number
  originalRecordId?: string
  rerunId?: string
  upgradeId?: string
  /** The ids of two bills: one for joining, one for the return of the principal. */
  billIds: number[]
}

export const dailyReward = ({ rate, pledgeAmount }: Stake) =>
  new BigNumber(rate).times(pledgeAmount).div(360).decimalPlaces(4, BigNumber.ROUND_DOWN)

export const paidReward = (stake: Stake) => dailyReward(stake).times(stake.issueDays)
export const endOf = ({ createAt, pledgeDays }: Stake) => createAt + pledgeDays * DAY
export const sumOf = (some: Stake[], part: (stake: Stake) => BigNumber.Value = ({ pledgeAmount }) => pledgeAmount) =>
  BigNumber.sum(0, ...some.map(part)).toFixed()

export function draftStake(world: World, pledgeType: number, pledgeAmount: string, customDays = 0): Stake {
  const { rate, pledgeTime } = packages[pledgeType - 1]
  return {
    id: String(4100 + nextId(world, 'stake')),
    pledgeType,
    pledgeMethod: 0,
    pledgeStatus: RUNNING,
    pledgeAmount,
    pledgeDays: pledgeTime ? pledgeTime * 30 : customDays,
    issueDays: 0,
    rate,
    createAt: Date.now(),
    billIds: [nextId(world, 'bill'), nextId(world, 'bill')],
  }
}

/** Pays the rewards of several days in one bill. The last day of the term makes the stake mature. */
export function payDays(world: World, stake: Stake, days: number, createAt?: number) {
  if (days < 1) return
  const amount = dailyReward(stake).times(days).toFixed()
  book(world, { coinType: 1, amount, businessType: 42, description: 'Earn reward', associationId: stake.id, createAt })
  stake.issueDays += days
  if (stake.issueDays >= stake.pledgeDays && stake.pledgeStatus === RUNNING) stake.pledgeStatus = MATURED
}

type Draft = [id: number, pledgeType: number, amount: string, age: number, time: string, more?: Partial<Stake>]

const drafts = (): Draft[] => [
  [
    5001,
    1,
    '2000',
    205,
    '09:15',
    { pledgeStatus: CREDITED, redeemTime: daysAgo(112), redeemSuccessTime: daysAgo(111) },
  ],
  [5002, 1, '1200', 200, '18:02', { pledgeStatus: REINVESTED, updateAt: daysAgo(104, '08:44'), rerunId: '5005' }],
  [5003, 3, '5000', 180, '10:40'],
  [5004, 3, '800', 140, '16:00', { falsePledge: true }],
  [5005, 1, '1200', 104, '08:44', { pledgeMethod: 1, originalRecordId: '5002' }],
  [5006, 1, '400', 97, '21:30'],
  [5007, 2, '3600', 88, '13:10', { pledgeStatus: UPGRADED, updateAt: daysAgo(52, '15:05'), upgradeId: '5008' }],
  [5008, 4, '3600', 52, '15:05', { pledgeMethod: 2, originalRecordId: '5007' }],
  [5009, 2, '300', 186, '11:55', { pledgeStatus: REDEEMING, redeemTime: Date.now() - DAY / 8 }],
  [5010, CUSTOM, '1000', 33, '19:20', { pledgeDays: 400 }],
  [5011, 3, '1500', 1, '22:12'],
  ...Array.from({ length: 17 }, (_, index): Draft => [
    5012 + index,
    1,
    String(100 + (index % 4) * 25),
    83 - index * 4,
    `${8 + (index % 12)}:${20 + index}`,
  ]),
]

const isFrozen = ({ pledgeStatus }: Stake) => pledgeStatus <= REDEEMING

/** Newest first. */
export const stakes = slice('stakes', (world): Stake[] => {
  if (world.user.isNew) return []
  book(world, {
    coinType: 1,
    amount: '6000',
    businessType: 0,
    createAt: daysAgo(206, '20:10'),
    fromAddr: addressOf('phone wallet'),
    toAddr: addressOf('deposits'),
    txHash: transactionHashOf('deposit for stakes'),
    chain: 'BNB Chain',
  })
  return drafts()
    .map(([id, pledgeType, amount, age, time, more]) => {
      const stake = { ...draftStake(world, pledgeType, amount), id: String(id), createAt: daysAgo(age, time), ...more }
      const paid = Math.min(
        stake.pledgeDays,
        stake.updateAt ? Math.round((stake.updateAt - stake.createAt) / DAY) : age,
      )
      // Past rewards are paid in one bill. With a bill for each day, all other bills would be hard to find.
      payDays(world, stake, paid, stake.createAt + (paid / 2) * DAY)
      if (isFrozen(stake)) freeze(world, 1, amount)
      return stake
    })
    .sort((a, b) => b.createAt - a.createAt)
})

/** Stakes whose Brix are frozen. */
export const frozenStakes = (world: World) => stakes(world).filter(isFrozen)

/**
 * Bills for joining and for the return of the principal. They aren't in the ledger, because no money moves in or out.
 */
export const stakeBillsOf = (world: World): Bill[] =>
  stakes(world).flatMap(({ id, pledgeAmount, pledgeMethod, createAt, redeemSuccessTime, billIds }) => {
    const bill = { coinType: 1, coin: 'BRIX', amount: pledgeAmount, businessType: 40, associationId: id }
    const bills: Bill[] = []
    if (!pledgeMethod) bills.push({ ...bill, id: billIds[0], operationType: 0, description: 'Joined Earn', createAt })
    if (redeemSuccessTime)
      bills.push({
        ...bill,
        id: billIds[1],
        operationType: 1,
        description: 'Earn redeemed',
        createAt: redeemSuccessTime,
      })
    return bills
  })
