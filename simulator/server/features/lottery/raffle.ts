/*
 * Turns envelopes into lucky value, in draws of 1, 10 or 100. The draw endpoint takes the
 * envelopes, then raffle() rolls the points and books them, and the result joins the list behind
 * the page and detail endpoints. The user's past draws go through raffle() too, but take no
 * envelopes.
 */
import type { PageQuery } from '#common/server/records'
import type { RaffleConfig, RaffleDraw } from '#lottery/square/raffle/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { newestFirst, roll, total } from './chance'
import { changeEnvelopes } from './luckyEnvelopes'
import { bookLuck, luckCauses } from './luckyValue'

/** Simulates the raffle: one envelope brings 1 to 9 points of lucky value. */

const ENVELOPES_PER_DRAW = 1

function raffle(world: World, raffleCount: number, createAt = Date.now()) {
  const id = String(nextId(world, 'raffle'))
  // The index gives each envelope of a draw a key of its own. Ten envelopes bring between 10 and
  // 90 points.
  const details = Array.from({ length: raffleCount }, (_, index) => ({ amount: 1 + roll(`${id} ${index}`, 9) }))
  const amount = total(details.map((one) => one.amount))
  bookLuck(world, { amount, billType: luckCauses.raffle, createAt })
  const { uid: userId, address: userAddress } = world.user
  const useValue = raffleCount * ENVELOPES_PER_DRAW
  return { id, userId, userAddress, amount, useValue, raffleCount, createAt, details } satisfies RaffleDraw
}

/**
 * Oldest first, from 52 days ago to yesterday (52 − 17 × 3 = 1), so pushing a new draw at the end
 * keeps the order.
 */
export const raffles = slice('raffles', (world) =>
  Array.from({ length: world.user.isNew ? 0 : 18 }, (_, index) =>
    raffle(world, [10, 1, 1, 10, 1, 100][index % 6], daysAgo(52 - index * 3, `20:${10 + index}`)),
  ),
)

export default feature({
  endpoints: [
    endpoint<unknown, RaffleConfig>('POST', '/lottery/envelope/raffle/raffle/config', (world) => ({
      useYaro: ENVELOPES_PER_DRAW,
      allRaffleCount: 2_481_077 + total(raffles(world).map(({ raffleCount }) => raffleCount)),
    })),
    endpoint('POST', '/lottery/envelope/raffle/draw/:id', (world, { id }) => {
      if (!['1', '10', '100'].includes(id)) refuse(260001, 'Invalid quantity')
      // Comes before raffle(), so that a user with too few envelopes is refused before lucky value
      // is booked.
      changeEnvelopes(world, -Number(id) * ENVELOPES_PER_DRAW)
      const drawn = raffle(world, Number(id))
      raffles(world).push(drawn)
      return drawn
    }),
    endpoint<PageQuery>('POST', '/lottery/envelope/raffle/page', (world, { body }) =>
      paged(newestFirst(raffles(world)), body),
    ),
    endpoint(
      'POST',
      '/lottery/envelope/raffle/detail/:id',
      (world, { id }) => raffles(world).find((one) => one.id === id) ?? refuse(100404, 'There is no such draw'),
    ),
  ],
})
