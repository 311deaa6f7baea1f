/*
 * Runs a machine in which lucky value buys draws and draws yield prizes. buyDraws turns lucky
 * value into draws, and draw uses up one of them, picks a prize and credits it at once. Draws are
 * kept as bills, so the number held is the sum of the gains less the sum of the uses. The wins
 * slice stores what draw returns, and serves the user's prize page, the detail lookup and sharing.
 */
import type { PageQuery } from '#common/server/records'
import type { GachaBalance, GachaPrizeConfig } from '#lottery/square/gacha/requests'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { book } from '#simulator/server/ledger'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'
import { newestFirst, players, roll, total } from './chance'
import { changeEnvelopes } from './luckyEnvelopes'
import { bookLuck, luckCauses, luckEntries, luckGained, luckHeld } from './luckyValue'
import { raffles } from './raffle'
import { giveVouchers, voucherCauses } from './tickets'
import { markShared } from './wins'

/** Simulates the gacha machine: its draws, and the lucky value that pays for them. */

const LUCK_PER_DRAW = 100

/**
 * rewardType is also the index into the suffixes, and draw branches on the same numbers.
 */
const prize = (rewardType: number, amount: number, nameEn: string, name: string, worthDesc: string, rate: number) => ({
  rewardType,
  amount,
  name,
  nameEn,
  worthDesc,
  rate,
  rewardImage: '',
  rewardSuffix: ['BRIX', 'USDT', 'Envelopes', 'Draws', 'Vouchers'][rewardType],
  superReward: 0,
  extType: 0,
  showStatus: 1,
})

/**
 * The rates add up to 1, as randomPrize needs. The order matters too: its fallback and the seeded
 * wins pick prizes by index.
 */
const prizes = [
  { ...prize(0, 88888, '88,888 BRIX', '88,888 BRIX', '1,111.10', 0.0005), superReward: 1 },
  { ...prize(1, 8, '8 USDT', '8 USDT', '8.00', 0.0195), extType: 1 },
  prize(1, 1, '1 USDT', '1 USDT', '1.00', 0.13),
  prize(0, 20, '20 BRIX', '20 BRIX', '0.25', 0.35),
  prize(2, 3, '3 envelopes', '3 個信封', '0.30', 0.2),
  prize(3, 1, 'One more draw', '再抽一次', '0.40', 0.1),
  prize(4, 1, '1 voucher', '1 張兌換券', '0.50', 0.2),
] satisfies GachaPrizeConfig[]

export const drawCauses = { used: 1, luck: 2, code: 3, prize: 4 } as const

const drawBills = slice(
  'gacha draws',
  (): { billType: number; operateType: number; toyValue: number; createAt: number }[] => [],
)

/**
 * The sign of count goes into operateType, 1 for gained and 2 for used, while toyValue stays
 * positive: -1 is stored as type 2 with value 1.
 */
export function bookDraws(world: World, count: number, billType: number, createAt = Date.now()) {
  drawBills(world).push({ billType, operateType: count > 0 ? 1 : 2, toyValue: Math.abs(count), createAt })
}

const drawsBooked = (world: World, operateType: number) =>
  total(drawBills(world).flatMap((bill) => (bill.operateType === operateType ? bill.toyValue : [])))
const drawsHeld = (world: World) => drawsBooked(world, 1) - drawsBooked(world, 2)

function buyDraws(world: World, count: number, createAt = Date.now()) {
  // The exchange rounds down to whole draws: a lucky value of 250 buys 2 and keeps 50, while 99
  // gives a count of 0 and is refused here.
  if (count < 1) refuse(260007, 'Your lucky value buys no draw')
  bookLuck(world, { amount: -count * LUCK_PER_DRAW, billType: luckCauses.draws, createAt })
  bookDraws(world, count, drawCauses.luck, createAt)
}

function randomPrize(id: string) {
  let left = roll(`gacha ${id}`, 1e4) / 1e4
  // Takes each rate off the roll until the remainder drops below zero. A roll of 0.6 still has 0.1
  // left after the 20 BRIX and falls to -0.1 at the 3 envelopes, which are won. If rounding leaves
  // a remainder at the end, 20 BRIX is the fallback.
  return prizes.find(({ rate }) => (left -= rate) < 0) ?? prizes[3]
}

function draw(world: World, createAt = Date.now(), chosen?: (typeof prizes)[number]) {
  const id = String(nextId(world, 'gacha win'))
  const won = chosen ?? randomPrize(id)
  const { rewardType, amount } = won
  bookDraws(world, -1, drawCauses.used, createAt)
  const bill = { amount, businessType: 51, description: 'Gacha prize', associationId: id, createAt }
  // Reward types 0 and 1 are BRIX and USDT, whose coin types in the ledger are one higher.
  if (rewardType < 2) book(world, { ...bill, coinType: rewardType + 1 })
  if (rewardType === 2) changeEnvelopes(world, amount)
  if (rewardType === 3) bookDraws(world, amount, drawCauses.prize, createAt)
  if (rewardType === 4) giveVouchers(world, amount, voucherCauses.gacha, createAt)
  return { ...won, id, userId: world.user.uid, shareStatus: false, createAt }
}

const wins = slice('gacha wins', (world) => {
  if (world.user.isNew) return []
  // Creates the records of the raffles first, because they bring the lucky value that the draws below cost.
  raffles(world)
  // Makes one draw every two days. The last purchase buys two, and indexes 4 and 10 win another
  // draw, so 15 bought and 2 won less 14 used leave 3 to play.
  return Array.from({ length: 14 }, (_, index) => {
    buyDraws(world, index === 13 ? 2 : 1, daysAgo(28 - index * 2, '21:30'))
    return draw(world, daysAgo(28 - index * 2, '21:32'), prizes[1 + (index % 6)])
  })
})

const othersWins = () =>
  players.slice(0, 8).map((userId, index) => ({ ...prizes[1 + (index % 4)], id: `9${index}`, userId }))

/**
 * Compares as text, since the id comes either from the path or as an unknown value from the chain
 * call.
 */
const winBy = (world: World, id: unknown) => wins(world).find((win) => win.id === String(id))

export default feature({
  endpoints: [
    endpoint<unknown, GachaBalance>('POST', '/lottery/toy/balance', (world) => ({
      residual: luckHeld(world),
      total: luckGained(world),
      residualToy: drawsHeld(world),
      usedToy: drawsBooked(world, 2),
      needCount: LUCK_PER_DRAW,
      rewardTotalCount: 48_203 + wins(world).length,
    })),
    endpoint('POST', '/lottery/toy/configList', () => prizes),
    endpoint('POST', '/lottery/toy/exchange', (world) => buyDraws(world, Math.floor(luckHeld(world) / LUCK_PER_DRAW))),
    endpoint('POST', '/lottery/toy/draw/:id', (world, { id }) => {
      // The id in the path is the number of draws wanted. The negated range also refuses text that
      // is no number, because comparisons with NaN are false.
      if (!(Number(id) >= 1 && Number(id) <= drawsHeld(world))) refuse(260008, 'You have no draws left')
      const won = Array.from({ length: Number(id) }, () => draw(world))
      wins(world).push(...won)
      return won
    }),
    endpoint<PageQuery & { querySelf?: boolean }>('POST', '/lottery/toy/page/reward', (world, { body }) =>
      paged(body.querySelf === false ? othersWins() : newestFirst(wins(world)), body),
    ),
    endpoint<PageQuery>('POST', '/lottery/toy/page/toy', (world, { body }) =>
      paged(newestFirst(drawBills(world)), body),
    ),
    endpoint<PageQuery & { operateType: number }>('POST', '/lottery/toy/page/lucky', (world, { body }) =>
      paged(newestFirst(luckEntries(world).filter(({ operateType }) => operateType === body.operateType)), body),
    ),
    endpoint(
      'POST',
      '/lottery/toy/detail/:id',
      (world, { id }) => winBy(world, id) ?? refuse(100404, 'There is no such prize'),
    ),
  ],

  chain: { gachaShare: (world, win) => markShared(world, winBy(world, Reflect.get(win, 'id'))) },
})
