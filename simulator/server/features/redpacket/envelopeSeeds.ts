/*
 * Builds the envelopes that a simulated world starts with. The inner `add` merges a draft over
 * defaults, makes the envelope, pays for it, and then lets the claimers take shares at back-dated
 * times; a final pass settles the whole list. New users get six envelopes from others, none of
 * them claimed by themselves. Other users also get claims with conditions and a long history of
 * received and sent envelopes.
 */
import { ClaimConditionType as Need, RedPacketType as Type } from '#redpacket/envelopes/codes'
import { contacts, groups } from '#simulator/people'
import { daysAgo } from '#simulator/server/time'
import type { World } from '#simulator/server/world'
import {
  claimShare,
  makeEnvelope,
  payFor,
  returnShare,
  settle,
  type Envelope,
  type EnvelopeDraft,
} from './envelopeBook'

export const blessings = [
  'Best wishes and good luck',
  '恭喜發財，大吉大利',
  'Coffee is on me',
  '¡Feliz cumpleaños!',
  'Thanks for a great hike, see you all on the next trail',
  'Selamat Hari Raya',
]

/** Returns the id of another user: the contacts first, then any number of strangers. */
export const otherUser = (index: number) => contacts[index]?.uid ?? String(10090000 + index * 37)

/**
 * The ids start at index `from`: `others(3, 2)` gives the users at 2, 3 and 4.
 */
export const others = (count: number, from = 0) => Array.from({ length: count }, (_, index) => otherUser(from + index))

const minutesAgo = (minutes: number) => Date.now() - minutes * 60_000

export function seedEnvelopes(world: World): Envelope[] {
  const me = world.user.uid
  const all: Envelope[] = []

  // The defaults rotate with the length of the list, so the order of the calls decides senders and
  // blessings. Claims are 9 seconds apart: the first comes 9 seconds after creation, the second
  // after 18.
  function add(draft: Partial<EnvelopeDraft>, claimers: string[]) {
    const envelope = makeEnvelope(world, {
      type: Type.lucky,
      senderId: otherUser(all.length % contacts.length),
      coinType: 2,
      amount: '88',
      count: 8,
      blessing: blessings[all.length % blessings.length],
      ...draft,
    })
    all.push(envelope)
    payFor(world, envelope)
    claimers.forEach((userId, index) => claimShare(world, envelope, userId, envelope.createAt + (index + 1) * 9000))
    return envelope
  }

  // Adds recent envelopes from others. New users find these envelopes too.
  const [, , , group] = groups
  const joinGroup = { type: Need.joinGroup, hours: 48, value: group.groupId, name: group.groupName }
  add({ createAt: minutesAgo(12) }, others(3, 2))
  add(
    { type: Type.postLucky, coinType: 1, amount: '2000', count: 20, condition: joinGroup, createAt: minutesAgo(95) },
    others(4, 3),
  )
  // Six claimers for six shares leave this envelope empty. A stranger or contact takes the user's
  // place if the user is new.
  add({ amount: '30', count: 6, createAt: daysAgo(7, '14:05') }, [
    ...others(5, 1),
    world.user.isNew ? otherUser(7) : me,
  ])
  add({ type: Type.exclusive, amount: '20', count: 1, receiverId: otherUser(5), createAt: minutesAgo(40) }, [])
  add({ type: Type.normal, amount: '15', count: 3, createAt: minutesAgo(200) }, others(3))
  add({ createAt: daysAgo(3, '09:20') }, others(2))

  if (!world.user.isNew) {
    const post = { type: Type.postNormal, coinType: 1, amount: '600', count: 10 }
    add({ ...post, condition: { type: Need.like, hours: 72, isMet: true }, createAt: daysAgo(2, '19:12') }, [
      otherUser(1),
      me,
    ])
    for (const [days, condition] of [
      [9, { type: Need.followSender, hours: 24 }],
      [33, { type: Need.followCity, hours: 36, value: 1001, name: 'Taipei Makers' }],
    ] as const) {
      // `me` comes first because `claims[0]`, the user's own claim, is returned below. 18:03 is
      // within the hours of both conditions.
      const envelope = add({ ...post, condition: { ...condition }, createAt: daysAgo(days, '11:42') }, [
        me,
        otherUser(4),
      ])
      returnShare(world, envelope, envelope.claims[0], daysAgo(days, '18:03'))
    }

    // The history: each round of this loop adds one received and one sent envelope, of about the same value.
    const kinds = [Type.lucky, Type.normal, Type.private, Type.meetingLucky, Type.exclusive, Type.postLucky]
    for (let round = 0; round < 34; round++) {
      const coinType = round < 17 ? 1 : [2, 1, 2, 5][round % 4]
      const days = round < 17 ? 8 + round * 11 : 14 + (round - 17) * 41
      const type = kinds[round % kinds.length]
      const isSingle = type === Type.private || type === Type.exclusive
      const count = isSingle ? 1 : 4 + (round % 3)
      const share = (coinType === 1 ? 30 : 2) * (1 + (round % 4))
      // A received envelope holds `count` times the sum of the sent one, because the user gets one
      // of its `count` shares. Round 0 has a share of 30 and a count of 4: 480 received in four
      // shares of 120 on average, and 120 sent.
      const sum = (shares: number) => ({ type, coinType, count, amount: String(share * shares) })

      const received = add(
        {
          ...sum(count * count),
          receiverId: isSingle ? me : undefined,
          createAt: daysAgo(days + 1, `${9 + (round % 12)}:26`),
        },
        [me, ...others(count - 1, 1)],
      )
      // Settling here, and not only in the last loop, puts the outcome of this envelope before the
      // payment for the sent one.
      settle(world, received)
      // Every fifth round leaves one share unclaimed. In round 7 that is one of five; in round 2,
      // a private envelope, nobody claims.
      const claimers = others(count, round % 3).slice(0, round % 5 === 2 ? count - 1 : count)
      add(
        {
          ...sum(count),
          senderId: me,
          receiverId: isSingle ? otherUser(round % 3) : undefined,
          createAt: daysAgo(days, `${8 + (round % 13)}:58`),
        },
        claimers,
      )
    }
  }

  for (const envelope of all) settle(world, envelope)
  return all
}
