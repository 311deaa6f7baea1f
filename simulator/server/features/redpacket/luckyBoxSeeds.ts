/*
 * Builds the lucky boxes that a world starts with: running, drawn and dissolved ones. Each call of
 * `add` creates a box over the defaults of `usualBox`, sells codes first to the user and then to
 * others, and finally draws or settles it. The order of the calls sets the order of the list and
 * the rotating defaults.
 */
import { daysAgo, HOUR } from '#simulator/server/time'
import type { World } from '#simulator/server/world'
import { otherUser } from './envelopeSeeds'
import { createBox, draw, join, othersJoin, settle, type Box, type BoxDraft } from './luckyBoxBook'

const blessings = ['May luck be with you', '好運連連', 'Weekend giveaway', '¡Mucha suerte!', 'Semoga bertuah']

const prize = (coinType: number, perAwardFee: number, awardVotes: number) => ({ coinType, perAwardFee, awardVotes })

/** A new paid box of another user. */
export const usualBox = (turn: number): BoxDraft => ({
  userId: otherUser(turn % 8),
  target: 50,
  createAt: Date.now() - HOUR,
  closeAt: daysAgo(-1 - (turn % 2), `${18 + (turn % 4)}:00`),
  blessing: blessings[turn % blessings.length],
  price: { joinVotes: 3, joinCostFee: 2, coinType: 2 },
  prizes: [prize(2, 30, 1), prize(2, 5, 7), prize(1, 200, 3)],
})

export function seedBoxes(world: World): Box[] {
  const me = world.user.uid
  const all: Box[] = []

  function add(draft: Partial<BoxDraft>, own: number, others: number, luck?: 'win' | 'lose') {
    const box = createBox(world, { ...usualBox(all.length), ...draft })
    // The user joins before the others, who may fill the box and close it to further codes. New
    // users get no codes.
    for (let code = 0; code < own && !world.user.isNew; code++) join(world, box, me, box.createAt + (code + 1) * 60_000)
    othersJoin(world, box, others, box.createAt + 1_800_000)
    // The draw has to come before `settle`, which would draw a full box in the past without regard
    // to `luck`.
    if (luck) draw(world, box, luck, box.closeAt)
    settle(world, box)
    all.push(box)
  }
  const past = (days: number) => ({ createAt: daysAgo(days + 1, '20:15'), closeAt: daysAgo(days, '21:00') })

  add({}, 0, 45)
  add({ price: undefined, target: 20, prizes: [prize(1, 88.8, 5)] }, 0, 6)
  add(past(6), 3, 50, 'win')
  add(past(11), 2, 50, 'lose')
  // 13 codes at most for a target of 50, so `settle` dissolves this box and returns the money.
  add(past(15), 1, 12)
  add({ target: 12 }, 0, 12)
  add({ price: undefined, target: 100, prizes: [prize(3, 0.05, 2)] }, 0, 0)

  for (let round = 0; round < 16; round++) {
    const prizes = [prize(1, 40 + round * 5, 1 + (round % 3))]
    const small = { target: 10 + round, price: { joinVotes: 2, joinCostFee: 10, coinType: 1 }, prizes }
    add({ ...small, price: round % 2 ? small.price : undefined }, round % 8 ? 0 : 1, 1 + (round % 8))
    add({ ...small, ...past(19 + round * 23) }, 1, 50, round % 5 ? 'lose' : 'win')
    if (world.user.isNew || round > 4) continue
    // Of the user's own boxes, round 0 is still running, round 3 is dissolved with 5 of 13 codes,
    // and rounds 1, 2 and 4 fill up and are drawn.
    if (round === 0) add({ ...small, userId: me }, 0, 4)
    else if (round === 3) add({ ...small, userId: me, ...past(round * 40) }, 0, 5)
    else add({ ...small, userId: me, ...past(round * 40) }, 0, 50, 'lose')
  }
  return all
}
