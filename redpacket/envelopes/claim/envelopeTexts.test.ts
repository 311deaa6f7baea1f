/*
 * Compares the envelope texts in English with literal strings, around the limits where the wording
 * or the unit changes, and checks the frames of an amount that counts up.
 */
import { beforeAll, expect, it } from 'vitest'
import { setLanguage } from '#shell/i18n'
import type { RedPacketDetail } from '../requests'
import { conditionText, speedText, summaryText } from './envelopeTexts'
import { rolledText } from './rolling'

beforeAll(() => setLanguage('en'))

// The third row is empty although user 5 is the sender, because type 8 is neither lucky nor
// normal. In the fifth, 90 seconds are 1.5 minutes, rounded to 2.
it.each<[Partial<RedPacketDetail>, string]>([
  [{ redPacketType: 1, canClaimUserId: 5 }, ''],
  [{ redPacketType: '4', canClaimUserId: 5 }, ''],
  [{ redPacketType: 8, senderUserId: 5 }, ''],
  [{ redPacketType: 4, senderUserId: 5 }, '1 bonus, total 9 USDT, Waiting for the other side to collect'],
  [
    { redPacketType: 3, redPacketStatus: '3', claimAllDuration: 90 },
    '2/3 have been collected for a total of 9 USDT, it was gone in 2 minutes',
  ],
  [{ redPacketType: 1, redPacketExpired: true }, 'This bonus pack has expired. Claimed 2/3 of 9 USDT'],
])('sums up %o for user 5', (fields, text) => {
  expect(summaryText({ redPacketId: 1, amount: 9, claimCount: 2, sendCount: 3, ...fields }, '5', 'USDT')).toBe(text)
})

it('shows durations in the right unit', () => {
  expect([59, 3599, 5400].map(speedText)).toEqual(['59 second', '60 minutes', '2 hours'])
  const follow = (claimConditionDuration: number) =>
    conditionText({ redPacketId: 1, claimConditionType: 2, claimConditionDuration }, 'Mei')
  // 25 hours are 1.04 days, rounded up to 1.1. A duration of 0 is left out.
  expect([0, 12, 24, 25].map(follow)).toEqual([
    'Follow Mei',
    'Follow Mei for more than 12 hours',
    'Follow Mei for more than 1 Day',
    'Follow Mei for more than 1.1 Day',
  ])
})

it('counts up to exactly the amount of the share', () => {
  expect(['0.05', '12', '3.50', 1e-7].map((share) => rolledText(share, 1))).toEqual(['0.05', '12', '3.5', '0.0000001'])
  // Both parts are halved separately: 10 becomes 5, and 08 becomes 4, padded to 04.
  expect(rolledText('10.08', 0.5)).toBe('5.04')
})
