import type { PageQuery } from '#common/server/records'
import { contacts, personOf, phoneUsers, yaro, type Person } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '../endpoint'
import { DAY, daysAgo, timeText } from '../time'
import { slice, type World } from '../world'

/** Simulates the user's inviter, and the people whom the user has invited, for the wallet and the invitation pages. */

const OFFICIAL_CODE = 'yaro'

/** How long people count as beginners after joining. */
const BEGINNER_PERIOD_MS = 7 * DAY

export interface Invitee {
  userId: string
  /** When they entered the user's invitation code. */
  createAt: number
  /** How many people they have invited themselves. */
  invited: number
  /** How many Brix the user has earned through this person's beginner tasks. */
  brixIncentiveAmount: string
  vemmIncentiveAmount: string
}

/** Who has invited the user, and since when. Empty until the user has entered an invitation code. */
export const inviterBinding = slice('inviter', (world): { inviterId?: string; createAt?: number } =>
  world.user.isNew ? {} : { inviterId: yaro.uid, createAt: daysAgo(214, '17:20') },
)

const strangerId = (index: number) => String(10130000 + index * 137)

/** Newest first. */
export const invitees = slice('invitees', (world): Invitee[] =>
  Array.from({ length: world.user.isNew ? 0 : 34 }, (_, index) => ({
    userId: contacts[index]?.uid ?? strangerId(index),
    createAt: daysAgo(1 + index + Math.floor(index ** 2 / 7), `${9 + (index % 12)}:${10 + index}`),
    invited: index % 3 === 1 ? 1 + (index % 4) : 0,
    brixIncentiveAmount: String((index * 7) % 25),
    vemmIncentiveAmount: String(((index * 7) % 25) * 4),
  })),
)

/** Simulates that somebody new enters the user's invitation code. */
export function addInvitee(world: World): Invitee {
  if (!inviterBinding(world).inviterId) refuse(100401, 'The user’s code works only once they have bound an inviter')
  const invitee = {
    userId: strangerId(100 + invitees(world).length),
    createAt: Date.now(),
    invited: 0,
    brixIncentiveAmount: '0',
    vemmIncentiveAmount: '0',
  }
  invitees(world).unshift(invitee)
  return invitee
}

const inviteeRowOf = ({ userId, createAt, brixIncentiveAmount, vemmIncentiveAmount }: Invitee) => ({
  userId,
  userAddress: personOf(userId).address,
  createAt,
  inviterTime: createAt,
  stopTime: timeText(createAt + BEGINNER_PERIOD_MS),
  brixIncentiveAmount,
  vemmIncentiveAmount,
})

const ownerOf = (code: string): Person | undefined =>
  code === OFFICIAL_CODE ? yaro : [...phoneUsers, yaro, ...contacts].find(({ inviteCode }) => inviteCode === code)

function bind(world: World, code: string) {
  if (inviterBinding(world).inviterId) refuse(100401, 'You have already bound an inviter')
  const owner = ownerOf(code) ?? refuse(100404, 'This invitation code does not exist')
  if (owner.uid === world.user.uid) refuse(100401, 'You cannot bind your own invitation code')
  Object.assign(inviterBinding(world), { inviterId: owner.uid, createAt: Date.now() })
}

function inviterInfo(world: World) {
  const { inviterId, createAt } = inviterBinding(world)
  const inviter = inviterId ? personOf(inviterId) : undefined
  return {
    myInviterCode: world.user.inviteCode,
    defaultCode: OFFICIAL_CODE,
    parentUserCode: inviter?.inviteCode,
    parenetUserInfoVo: inviter && { userId: inviter.uid, userAddress: inviter.address, createAt },
  }
}

export default feature({
  endpoints: [
    endpoint('POST', '/inviter/query', inviterInfo),
    endpoint('POST', '/user/query/:id', (_world, { id }) => {
      const owner = ownerOf(id)
      return (
        owner && { displayName: owner.nickname, portrait: owner.portrait, address: owner.address, name: owner.address }
      )
    }),
    endpoint<{ inviterCode: string }>('POST', '/user/bind/inviter', (world, { body }) => bind(world, body.inviterCode)),

    endpoint('POST', '/inviter/dataView', (world) => ({ inviteTotal: invitees(world).length })),
    endpoint<PageQuery>('POST', '/inviter/page', (world, { body }) => paged(invitees(world).map(inviteeRowOf), body)),
    endpoint<PageQuery>('POST', '/beginner/invite/list', (world, { body }) => {
      const beginners = invitees(world).filter(({ createAt }) => createAt + BEGINNER_PERIOD_MS > Date.now())
      return paged(beginners.map(inviteeRowOf), body)
    }),
  ],
})
