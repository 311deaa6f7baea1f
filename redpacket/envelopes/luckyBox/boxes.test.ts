/*
 * Checks which action a box offers, how noted participations are merged into it, and how full its
 * progress bar is. Noted codes stay in a map of the module, so they affect later calls for the
 * same box id.
 */
import { expect, it } from 'vitest'
import { addOwnJoins, noteJoin, offerOf, percentFull } from './boxes'
import type { LuckyBox } from './requests'

it.each<[Partial<LuckyBox>, string | undefined]>([
  [{}, 'join'],
  [{ owner: true }, undefined],
  [{ activityStatus: 2 }, undefined],
  [{ participateStatus: true, joinOrderVos: [{}] }, 'joinAgain'],
  [{ participateStatus: true, joinOrderVos: [{}, {}] }, undefined],
  [{ lotteryType: '2' }, 'joinFree'],
  [{ lotteryType: 2, participateStatus: true }, 'await'],
])('knows what the user can do with %o', (fields, offer) => {
  expect(offerOf({ id: 1, activityStatus: '1', lotteryType: 1, joinRule: { joinVotes: 2 }, ...fields })).toBe(offer)
})

it('offers no second participation while reads don’t show the first one', () => {
  const box: LuckyBox = { id: 1, activityStatus: 1, lotteryType: 1, joinRule: { joinVotes: 1 }, totalJoinVotes: 4 }
  const joined = { ...box, participateStatus: true, joinOrderVos: [{ awardCode: 'A7' }], totalJoinVotes: 5 }
  expect(offerOf(addOwnJoins(1, box))).toBe('join')
  // The id is a string here and a number below, but both lead to the same entry.
  noteJoin('1', 'A7')
  expect(addOwnJoins(1, box)).toEqual(joined)
  // Once the answer contains A7, nothing is missing and the same object comes back, so the vote
  // isn't counted twice.
  expect(addOwnJoins(1, joined)).toBe(joined)
  expect(offerOf(addOwnJoins(1, box))).toBeUndefined()
})

it('shows a little colour in an empty bar, and never more than a full one', () => {
  expect([percentFull(0, 10), percentFull(3, 0), percentFull(3, 12), percentFull(13, 12)]).toEqual([2, 2, 25, 100])
})
