/*
 * Derives what invitees bring the user from one list of rebates, seeded from the invitees and kept
 * newest first. A new rebate waits for the daily step to settle it, and a claim then marks it and
 * books the sum. Active invitees, totals, level figures and the user's place in the ranking are
 * computed from that list on request, so a change to it shows in them at once. The partner level
 * and the end of its period are stored separately.
 */
import BigNumber from 'bignumber.js'
import type { PageQuery, PageResult } from '#common/server/records'
import type * as Api from '#invitation/invites/requests'
import { contacts, personOf } from '#simulator/people'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { DAY, daysAgo, HOUR } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { addInvitee, invitees, inviterBinding, type Invitee } from '../inviter'

/** Simulates what invitees bring the user: rebates, the partner level, and a place in the ranking. */

/** In Brix. Invitees whose rebates reach this amount count as active. */
const ACTIVE_AMOUNT = 5

/**
 * `rebateType` 1 is a direct and 2 an indirect rebate. A missing `settlementAt` means pending, and
 * `claimed` marks a rebate that `pay` has taken into a booking.
 */
interface Rebate {
  id: string
  userId: string
  rebateType: 1 | 2
  amount: string
  createAt: number
  settlementAt?: number
  claimed?: boolean
}

/**
 * The leading 0 makes the sum of an empty list 0.
 */
const sum = (rows: Rebate[]) => BigNumber.sum(0, ...rows.map(({ amount }) => amount))
const rebateId = (world: World) => `88${nextId(world, 'rebate')}`

/**
 * Marks the rebates and books them as one entry. It does not check their state, so the caller must
 * pass settled, unclaimed ones.
 */
function pay(world: World, claimed: Rebate[], createAt?: number) {
  for (const rebate of claimed) rebate.claimed = true
  book(world, {
    coinType: 1,
    amount: sum(claimed).toFixed(),
    businessType: 56,
    description: 'Invitation rebate',
    createAt,
  })
}

/** Newest first. */
const rebates = slice('rebates', (world): Rebate[] => {
  const seeded = invitees(world)
    .flatMap(({ userId, createAt: joined, invited }, index) => {
      // Gives 2, 3, 0 and 1 rebates in turn, but 18 to the fifth invitee.
      const count = index === 4 ? 18 : (index + 2) % 4
      return Array.from({ length: count }, (_, turn): Rebate => {
        // Spreads the dates evenly between joining and now. Two rebates fall at 1 / 2.3 and 2 /
        // 2.3 of that time; the added 0.3 keeps the last one in the past.
        const createAt = Math.round(joined + ((Date.now() - joined) * (turn + 1)) / (count + 0.3))
        return {
          id: rebateId(world),
          userId,
          rebateType: invited && turn % 2 ? 2 : 1,
          amount: (1.5 + ((index * 37 + turn * 53) % 97) / 8).toFixed(3).replace(/\.?0+$/, ''),
          createAt,
          settlementAt: createAt < Date.now() - 20 * HOUR ? createAt + 18 * HOUR : undefined,
        }
      })
    })
    .sort((a, b) => b.createAt - a.createAt)
  // These are settled as well, since seeded rebates older than 20 hours get a settlement time, so
  // they can be booked as claimed. The check below avoids an empty booking.
  const old = seeded.filter(({ createAt }) => createAt < daysAgo(14))
  if (old.length) pay(world, old, daysAgo(13, '10:42'))
  return seeded
})

const partner = slice('partner', (world) => ({ level: world.user.isNew ? 1 : 2, endsAt: daysAgo(-37, '23:59') }))

const rebatesFrom = (world: World, userId: string) => rebates(world).filter((rebate) => rebate.userId === userId)
const claimable = (world: World) => rebates(world).filter(({ settlementAt, claimed }) => settlementAt && !claimed)
const unsettled = (world: World) => rebates(world).filter(({ settlementAt }) => !settlementAt)

function activeTimeOf(world: World, { userId }: Invitee) {
  // `rebatesFrom` filters into a new array, so reversing it leaves the shared list alone. The
  // running total needs the oldest first: amounts of 2, 2.5 and 1.5 add up to 2, 4.5 and 6, so the
  // third one gives the time. The result is undefined if the total stays below 5.
  const own = rebatesFrom(world, userId).reverse()
  return own.find((_, index) => sum(own.slice(0, index + 1)).gte(ACTIVE_AMOUNT))?.createAt
}

/**
 * A filter that is left out lets everything through, and both time limits are inclusive. Only the
 * query is put in lower case, so a match relies on addresses being in lower case already.
 */
const matches = ({ userId, createAt }: Invitee | Rebate, query: Api.ListQuery) =>
  createAt >= (query.startTime ?? 0) &&
  createAt <= (query.endTime ?? Infinity) &&
  personOf(userId).address.includes(query.userAddress?.toLowerCase() ?? '')

function inviteeRow(world: World, invitee: Invitee): Api.InviteeRow {
  const { uid, address, portrait, nickname } = personOf(invitee.userId)
  const activeStatus = Boolean(activeTimeOf(world, invitee))
  return {
    userId: uid,
    userAddress: address,
    portrait,
    displayName: nickname,
    createAt: invitee.createAt,
    activeStatus,
  }
}

const rebateRow = ({ id, userId, rebateType, amount, createAt, settlementAt }: Rebate): Api.RebateRecord => ({
  id,
  rebateType,
  amount,
  createAt,
  settlementAt,
  settlementStatus: Boolean(settlementAt),
  fromUserDisplayName: personOf(userId).nickname,
})

function inviteInfo(world: World): Api.InviteInfo {
  const { inviterId, createAt } = inviterBinding(world)
  const inviter = inviterId ? personOf(inviterId) : undefined
  return {
    inviterUserId: inviterId ?? '',
    portrait: inviter?.portrait,
    displayName: inviter?.nickname,
    bindTime: createAt,
    totalInvite: invitees(world).length,
    activeInvite: invitees(world).filter((invitee) => activeTimeOf(world, invitee)).length,
    indirectInvite: invitees(world).reduce((count, { invited }) => count + invited, 0),
  }
}

function inviteeDetail(world: World, address: string): Api.InviteeDetail {
  const invitee = invitees(world).find(({ userId }) => personOf(userId).address === address)
  if (!invitee) return refuse(100404, 'This user is not among your invitees')
  const { portrait, displayName, activeStatus } = inviteeRow(world, invitee)
  const earned = (type: number) =>
    sum(rebatesFrom(world, invitee.userId).filter(({ rebateType }) => rebateType === type))
  return {
    portrait,
    displayName,
    activeStatus,
    mpcAddress: address,
    inviteTime: invitee.createAt,
    activeTime: activeTimeOf(world, invitee),
    directInviteCount: invitee.invited,
    directRebateAmount: earned(1).toFixed(),
    indirectRebateAmount: earned(2).toFixed(),
  }
}

function levelInfo(world: World): Api.PartnerLevelInfo {
  const { level, endsAt } = partner(world)
  // The period is 90 days long. `daily` sets the next end 90 days ahead, so the two numbers must
  // change together.
  const since = endsAt - 90 * DAY
  const privileges = { 'Red envelope fees': 0.1, 'Meeting memberships': 0.075, 'Fixed-term earning': 0.05 }
  // The tables are read at level − 1, so they cover levels 1 to 3. At level 2, `retainActiveCount`
  // is 10, `upgradeActiveCount` is 30, and a share of 0.1 becomes 0.2 direct and 0.04 indirect. An
  // invitee who was never active counts as time 0 and drops out.
  return {
    partnerLevel: level,
    periodEndTime: endsAt,
    inviteActiveCount: invitees(world).filter((invitee) => (activeTimeOf(world, invitee) ?? 0) > since).length,
    retainActiveCount: [0, 10, 30][level - 1],
    upgradeActiveCount: [10, 30, 0][level - 1],
    rebateAmount: sum(rebates(world).filter(({ createAt }) => createAt > since)).toFixed(),
    retainRewardAmount: [0, 500, 2000][level - 1],
    upgradeRewardAmount: [500, 2000, 0][level - 1],
    collect: Object.entries(privileges).map(([privilegeName, share]) => ({
      privilegeName,
      privilegeRebateConfigBO: {
        directRebatePercent: new BigNumber(share).times(level).toFixed(),
        indirectRebatePercent: new BigNumber(share).times(level).div(5).toFixed(),
      },
    })),
  }
}

function ranking(world: World): Api.RebateRankRow[] {
  const others = Array.from({ length: 20 }, (_, index) => ({
    person: contacts[index] ?? personOf(10140000 + index * 311),
    amount: new BigNumber('28640.123456').times(0.78 ** index).decimalPlaces(6),
  }))
  // The user is the 21st entry and the list keeps 20, so the lowest falls off. The last of the
  // others has 28640.123456 × 0.78^19, about 255, and a user below that does not appear.
  return [...others, { person: world.user, amount: sum(rebates(world)) }]
    .sort((a, b) => b.amount.minus(a.amount).toNumber())
    .slice(0, 20)
    .map(({ person, amount }, index) => ({
      userId: person.uid,
      displayName: person.nickname,
      rebateAmount: amount.toFixed(),
      rank: index + 1,
    }))
}

/**
 * `void` drops the assigned number, so these actions return undefined and not the level.
 */
const setLevel = (level: number) => (world: World) => void (partner(world).level = level)

export default feature({
  endpoints: [
    endpoint('POST', '/partner/invite/info', inviteInfo),
    endpoint<PageQuery & Api.InviteeQuery, PageResult<Api.InviteeRow>>(
      'POST',
      '/partner/invite/page',
      (world, { body }) => {
        // Time and address are tested on the invitees themselves, but the active status on the
        // finished rows, because it is worked out there.
        const rows = invitees(world)
          .filter((invitee) => matches(invitee, body))
          .map((invitee) => inviteeRow(world, invitee))
        // Without a wanted status the row's own is compared with itself and passes. An explicit
        // false still filters, which `||` in place of `??` would lose.
        return paged(
          rows.filter(({ activeStatus }) => (body.activeStatus ?? activeStatus) === activeStatus),
          body,
        )
      },
    ),
    endpoint('POST', '/partner/sub/info/:id', (world, { id }) => inviteeDetail(world, id)),
    endpoint('GET', '/partner/active/amount', () => ACTIVE_AMOUNT),

    endpoint<unknown, Api.RebateSummary>('POST', '/partner/rebate/reward', (world) => ({
      rebateAmount: sum(rebates(world)).toFixed(),
      utAmount: sum(rebates(world)).times(priceOf(world, 1)).toFixed(),
      waitSettlementCount: unsettled(world).length,
      waitSettlementAmount: sum(unsettled(world)).toFixed(),
    })),
    endpoint<PageQuery & Api.RebateQuery, PageResult<Api.RebateRecord>>(
      'POST',
      '/partner/rebate/record',
      (world, { body }) => {
        const rows = rebates(world)
          .filter((rebate) => matches(rebate, body) && (body.rebateType ?? rebate.rebateType) === rebate.rebateType)
          .map(rebateRow)
        return paged(
          rows.filter((row) => (body.settlementStatus ?? row.settlementStatus) === row.settlementStatus),
          body,
        )
      },
    ),
    endpoint<{ id: string }>('POST', '/partner/rebate/detail', (world, { body }) =>
      rebateRow(rebates(world).find(({ id }) => id === body.id) ?? refuse(100404, 'There is no such rebate')),
    ),
    endpoint('GET', '/partner/wait/received/settlement', (world) => sum(claimable(world)).toFixed()),
    endpoint('GET', '/partner/received/settlement', (world) => {
      if (!claimable(world).length) refuse(100401, 'There is nothing to claim')
      // `pay` marks these rebates, so a second claim finds nothing and is refused above.
      pay(world, claimable(world))
    }),
    endpoint('POST', '/partner/rebate/rank', ranking),
    endpoint('POST', '/partner/level/info', levelInfo),
  ],

  operator: {
    'A friend joins and spends': (world) => {
      const { userId, createAt } = addInvitee(world)
      // Has no `settlementAt`, so it waits for `daily`. At 12.5 the friend is past the 5 needed
      // and is active at once.
      rebates(world).unshift({ id: rebateId(world), userId, rebateType: 1, amount: '12.5', createAt })
      return `${personOf(userId).nickname} brings 12.5 BRIX, settled tomorrow`
    },
    'Partner level 1': setLevel(1),
    'Partner level 2': setLevel(2),
    'Partner level 3': setLevel(3),
  },

  daily(world) {
    // Settles whatever is pending, regardless of its age.
    for (const rebate of unsettled(world)) rebate.settlementAt = Date.now()
    // A new period starts with the level left as it is.
    if (partner(world).endsAt < Date.now()) partner(world).endsAt = daysAgo(-90, '23:59')
  },
})
