import BigNumber from 'bignumber.js'
import type { Amount, Id, PageQuery, PageResult } from '#common/server/records'
import type { QuotaRecord } from '#Tillbox/assets/quota/requests'
import type { FreeQuota } from '#Tillbox/assets/withdraw/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

/** Simulates the fee-free quota: how much of each coin the user may withdraw without a fee. */

/** Reasons for a change of the quota. */
export const quotaCauses = { envelopes: 1, withdrawal: 2, returned: 3, earning: 4, stake: 5 } as const

interface QuotaChange {
  coinType: number
  /** Positive when gained, negative when used. */
  quota: Amount
  billType: number
  /** The order that caused the change. */
  associationId?: Id
  /** The token that was paid out, if a withdrawal has used the quota. */
  toCoinSymbol?: string
  /** Default: now. */
  createAt?: number
}

export interface QuotaEntry {
  id: number
  coinType: number
  /** Never negative: `operationType` gives the direction. */
  quota: string
  /** 1 = gained, 0 = used. */
  operationType: 0 | 1
  billType: number
  associationId?: Id
  toCoinSymbol?: string
  createAt: number
}

function entryOf(world: World, { quota, createAt = Date.now(), ...cause }: QuotaChange): QuotaEntry {
  const amount = new BigNumber(quota)
  return {
    id: nextId(world, 'quota'),
    quota: amount.abs().toFixed(),
    operationType: amount.isNegative() ? 0 : 1,
    createAt,
    ...cause,
  }
}

export const quotaEntries = slice('quota', (world): QuotaEntry[] => {
  if (world.user.isNew) return []
  const { envelopes, earning, stake } = quotaCauses
  const gains: QuotaChange[] = [
    { coinType: 2, quota: '300', billType: earning, associationId: '7012', createAt: daysAgo(198, '11:20') },
    { coinType: 2, quota: '88', billType: envelopes, createAt: daysAgo(143, '21:08') },
    { coinType: 2, quota: '250', billType: earning, associationId: '7019', createAt: daysAgo(75, '09:30') },
    { coinType: 2, quota: '120', billType: envelopes, createAt: daysAgo(1, '23:40') },
    { coinType: 1, quota: '5000', billType: stake, associationId: '5003', createAt: daysAgo(180, '10:40') },
    { coinType: 1, quota: '3600', billType: stake, associationId: '5008', createAt: daysAgo(52, '15:05') },
    { coinType: 1, quota: '1500', billType: earning, associationId: '5011', createAt: daysAgo(1, '22:12') },
    ...Array.from({ length: 48 }, (_, index): QuotaChange => ({
      coinType: 1 + (index % 2),
      quota: String(5 + ((index * 17) % 40)),
      billType: envelopes,
      createAt: daysAgo(196 - index * 4, `${9 + (index % 13)}:${12 + index}`),
    })),
  ]
  return gains.map((gain) => entryOf(world, gain))
})

/** Adds to the quota, or takes from it if the change is negative. Also records the reason. */
export const changeQuota = (world: World, change: QuotaChange) => quotaEntries(world).push(entryOf(world, change))

const sum = (entries: QuotaEntry[]) => BigNumber.sum(0, ...entries.map(({ quota }) => quota))

/** Returns the remaining quota, now or at an earlier time. */
export function quotaLeft(world: World, coinType: number, at = Date.now()): BigNumber {
  const known = quotaEntries(world).filter((entry) => entry.coinType === coinType && entry.createAt <= at)
  return sum(known.filter(({ operationType }) => operationType === 1)).minus(
    sum(known.filter(({ operationType }) => operationType === 0)),
  )
}

export default feature({
  endpoints: [
    endpoint<unknown, FreeQuota>('GET', '/free/withdraw/quota/query', (world, { query }) => {
      const coinType = Number(query.get('coinType'))
      // Leaves out quota that came back after a failed withdrawal, because it was already counted when the user gained
      // it.
      const gained = quotaEntries(world).filter(
        (entry) => entry.coinType === coinType && entry.operationType === 1 && entry.billType !== quotaCauses.returned,
      )
      return { quota: quotaLeft(world, coinType).toFixed(), totalQuota: sum(gained).toFixed() }
    }),
    endpoint<PageQuery & { coinType: number; operationType: number }, PageResult<QuotaRecord>>(
      'POST',
      '/free/withdraw/quota/page',
      (world, { body }) =>
        paged(
          quotaEntries(world)
            .filter(({ coinType, operationType }) => coinType === body.coinType && operationType === body.operationType)
            .sort((a, b) => b.createAt - a.createAt),
          body,
        ),
    ),
    endpoint<{ id: Id }, QuotaRecord>(
      'POST',
      '/free/withdraw/quota/record/info',
      (world, { body }) =>
        quotaEntries(world).find(({ id }) => id === Number(body.id)) ?? refuse(100404, 'There is no such record'),
    ),
  ],
})
