import BigNumber from 'bignumber.js'
import type { Id } from '#common/server/records'
import { ClaimStatus, isLucky, RedPacketType } from '#redpacket/envelopes/codes'
import { hexOf } from '#simulator/invented'
import { refuse } from '#simulator/server/endpoint'
import { book, type Booking } from '#simulator/server/ledger'
import { HOUR } from '#simulator/server/time'
import { nextId, type World } from '#simulator/server/world'

/**
 * Simulates what happens to an envelope, and how it changes the user's balances. Other people have no balances here.
 */

export interface Claim {
  id: string
  userId: string
  amount: string
  status: number
  claimTime: number
  comeInTime?: number
  comeBackTime?: number
}

export interface Condition {
  type: number
  /** For how many hours the claimer has to keep the condition before the share is credited. */
  hours: number
  value?: Id
  name?: string
  /** Whether the user meets the condition. */
  isMet?: boolean
}

export interface EnvelopeDraft {
  type: number
  senderId: string
  coinType: number
  amount: string
  count: number
  blessing: string
  receiverId?: string
  shieldMsg?: boolean
  condition?: Condition
  createAt?: number
}

export interface Envelope extends EnvelopeDraft {
  id: string
  createAt: number
  isExpired: boolean
  claims: Claim[]
}

export const rule = { expiredTime: 24, maxSendCount: 100, conferenceMaxSendCount: 200, avgClaimAmount: '0.1' }

export const feeRateOf = (type: number) => (isLucky(type) && type !== RedPacketType.postLucky ? '0.01' : '0')

/** The business types of bills. In each pair, the first is for Brix, the second for all other coins. */
const billCodes = { claim: [11, 9], send: [12, 11], refund: [13, 10], partRefund: [14, 12] }
export const billCodeOf = (coinType: number, business: keyof typeof billCodes) =>
  billCodes[business][coinType === 1 ? 0 : 1]

/** The business types of refunds after a claimer has broken the condition, by type of condition. */
const brokenConditionCodes: Record<number, number> = { 2: 15, 3: 15, 4: 16, 5: 17, 6: 19, 7: 18 }

function bookFor(world: World, userId: string, envelope: Envelope, booking: Omit<Booking, 'coinType'>) {
  if (userId === world.user.uid) book(world, { coinType: envelope.coinType, associationId: envelope.id, ...booking })
}

/** Creates an envelope without booking a payment for it. */
export const makeEnvelope = (world: World, draft: EnvelopeDraft): Envelope => ({
  createAt: Date.now(),
  ...draft,
  id: String(nextId(world, 'envelope')),
  isExpired: false,
  claims: [],
})

/** Books the amount and the fee, if the user is the sender. */
export function payFor(world: World, envelope: Envelope) {
  const { amount, coinType, createAt, senderId, type } = envelope
  const rate = feeRateOf(type)
  bookFor(world, senderId, envelope, {
    amount: new BigNumber(rate).plus(1).times(amount).negated().toFixed(),
    businessType: billCodeOf(coinType, 'send'),
    createAt,
    ...(rate !== '0' && { originAmount: amount, redPacketFeeRate: rate }),
  })
}

const restOf = ({ amount, claims }: Envelope) =>
  claims.reduce((rest, claim) => rest.minus(claim.amount), new BigNumber(amount))

export const isOpen = ({ claims, count, isExpired }: Envelope) => !isExpired && claims.length < count

export const claimOf = (envelope: Envelope, userId: string) => envelope.claims.find((claim) => claim.userId === userId)

/**
 * Returns the amount of the next share. Lucky shares are random, up to twice the average, and leave at least 0.01 for
 * each later share.
 */
function nextShare(envelope: Envelope): string {
  const left = envelope.count - envelope.claims.length
  const rest = restOf(envelope)
  if (left === 1) return rest.toFixed()
  const luck = isLucky(envelope.type) ? parseInt(hexOf(`${envelope.id} ${left}`, 4), 16) / 0x8000 : 1
  const share = rest.div(left).times(luck).decimalPlaces(2, BigNumber.ROUND_DOWN)
  return BigNumber.min(BigNumber.max(share, '0.01'), rest.minus(new BigNumber('0.01').times(left - 1))).toFixed()
}

/** Returns the largest claim of a lucky envelope, once all shares have been claimed. */
export const luckiestOf = (envelope: Envelope): Claim | undefined =>
  isLucky(envelope.type) && envelope.claims.length === envelope.count
    ? envelope.claims.reduce((best, claim) => (new BigNumber(claim.amount).gt(best.amount) ? claim : best))
    : undefined

function credit(world: World, envelope: Envelope, claim: Claim, createAt: number) {
  Object.assign(claim, { status: ClaimStatus.credited, comeInTime: createAt })
  bookFor(world, claim.userId, envelope, {
    amount: claim.amount,
    businessType: billCodeOf(envelope.coinType, 'claim'),
    createAt,
  })
}

/** Gives the next share to a user. The share is credited at once, unless the user has to keep a condition first. */
export function claimShare(world: World, envelope: Envelope, userId: string, claimTime = Date.now()): Claim {
  if (envelope.isExpired) refuse(180011, 'This envelope has expired')
  if (claimOf(envelope, userId)) refuse(180012, 'You have claimed this envelope already')
  if (!isOpen(envelope)) refuse(180013, 'Every share has been claimed')
  if (envelope.receiverId && envelope.receiverId !== userId) refuse(180014, 'This envelope is for somebody else')
  const id = `20${nextId(world, 'claim')}`
  const claim: Claim = { id, userId, amount: nextShare(envelope), status: ClaimStatus.waiting, claimTime }
  envelope.claims.push(claim)
  if (!envelope.condition?.hours) credit(world, envelope, claim, claimTime)
  return claim
}

/** Returns a share to the sender, because the claimer has broken the condition. */
export function returnShare(world: World, envelope: Envelope, claim: Claim, createAt = Date.now()) {
  Object.assign(claim, { status: ClaimStatus.returned, comeBackTime: createAt })
  const businessType = brokenConditionCodes[envelope.condition?.type ?? 2]
  bookFor(world, envelope.senderId, envelope, { amount: claim.amount, businessType, createAt })
}

/** Credits shares whose condition has been kept long enough. Refunds the rest of an expired envelope. */
export function settle(world: World, envelope: Envelope) {
  for (const claim of envelope.claims) {
    const due = claim.claimTime + (envelope.condition?.hours ?? 0) * HOUR
    if (claim.status === ClaimStatus.waiting && due <= Date.now()) credit(world, envelope, claim, due)
  }
  const end = envelope.createAt + rule.expiredTime * HOUR
  if (!isOpen(envelope) || end > Date.now()) return
  envelope.isExpired = true
  bookFor(world, envelope.senderId, envelope, {
    amount: restOf(envelope).toFixed(),
    businessType: billCodeOf(envelope.coinType, envelope.claims.length ? 'partRefund' : 'refund'),
    createAt: end,
  })
}
