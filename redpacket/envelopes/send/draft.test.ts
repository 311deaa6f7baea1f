/*
 * Checks the pure functions behind the envelope form: the first problem found, the draft built for
 * each type of chat, the fee and the claim durations. The helpers supply a valid lucky envelope of
 * 10, and each row overrides only what it tests.
 */
import { expect, it } from 'vitest'
import { amountToPay, draftOf, durationOf, problemOf, type Chat, type Entries } from './draft'

const chat = (type: number, memberCount = ''): Chat => ({
  type,
  toUid: 'to',
  toAddress: '0xto',
  conferenceId: 'c',
  memberCount,
})
/**
 * The blessing is a single space, so drafts fall back to the usual one unless a row gives its own.
 */
const entries = (given: Partial<Entries>): Entries => ({
  kind: '2',
  amount: '10',
  count: '',
  blessing: ' ',
  shieldMsg: true,
  ...given,
})
const receiver = { uid: '7', name: '0x7', displayName: '', portrait: '' }

// The rule sets only the meeting's maximum, so the defaults of 0.1 per share and 100 shares apply
// elsewhere. With 11 shares, 1 is below 1.1, while 0.3 for 3 shares is exactly enough.
it.each<[Chat, Partial<Entries>, string | undefined]>([
  [chat(2), { amount: '0.00', count: '1' }, 'redEnvelope.QDXHBJE'],
  [chat(2), { count: '0' }, 'redEnvelope.QTXHBGS'],
  [chat(2), { amount: '1', count: '11' }, 'redEnvelope.MGBJ'],
  [chat(2), { amount: '0.3', count: '3' }, undefined],
  [chat(2), { amount: '20', count: '101' }, 'redEnvelope.ZDJG'],
  [chat(4), { amount: '20', count: '101' }, undefined],
  [chat(2), { kind: '3', amount: '0.01', count: '101' }, undefined],
  [chat(2, '50'), { count: '60' }, 'redEnvelope.SLBNDYRS'],
  [chat(3, '50'), { count: '60' }, undefined],
  [chat(2), { kind: '4' }, '请选择用户'],
  [chat(1), { amount: '0.01' }, undefined],
])('finds the first problem in chat %o with %o', (where, given, key) => {
  expect(problemOf(where, entries(given), { conferenceMaxSendCount: 200 })?.[0]).toBe(key)
})

// Counts of 49 and 50 lie on either side of the limit for `shieldMsg`. A post is shielded even
// with 2 shares.
it.each<[number, Partial<Entries>, object]>([
  [1, {}, { redPacketType: 1, toUserId: 'to', toUserAddress: '0xto', sendCount: 1 }],
  [2, { count: '49', receiver }, { redPacketType: '2', groupId: 'to', sendCount: '49' }],
  [2, { count: '50' }, { redPacketType: '2', groupId: 'to', sendCount: '50', shieldMsg: true }],
  [2, { count: '50', shieldMsg: false }, { redPacketType: '2', groupId: 'to', sendCount: '50' }],
  [
    2,
    { kind: '4', receiver },
    { redPacketType: '4', groupId: 'to', toUserId: '7', toUserAddress: '0x7', sendCount: 1 },
  ],
  [3, { count: '2', blessing: ' Hi' }, { redPacketType: 6, sendCount: '2', shieldMsg: true, blessing: ' Hi' }],
  [
    4,
    { kind: '3', amount: '1.23', count: '3' },
    {
      redPacketType: 9,
      conferenceId: 'c',
      conferenceTargetId: 'to',
      amount: '3.69',
      sendUnitAmount: '1.23',
      sendCount: '3',
    },
  ],
])('builds the draft of chat %i from %o', (type, given, fields) => {
  // Holds the fields for a plain total of 10. A row lists only its differences, such as 3 shares
  // of 1.23 making 3.69.
  const usual = { redPacketScope: 1, amount: '10', sendUnitAmount: '', blessing: 'Best', coinType: 2, shieldMsg: false }
  expect(draftOf(chat(type), entries(given), 2, 'Best')).toEqual({ ...usual, ...fields })
})

it('adds the fee without rounding', () => {
  expect([amountToPay('100', 0.01), amountToPay('0.07', 0.01), amountToPay('5', 0)]).toEqual(['101', '0.0707', '5'])
})

// 25 hours are about 1.04 days, which become '1.1'.
it('counts days only above 24 hours, rounded up', () => {
  expect([24, 25, 48].map(durationOf)).toEqual([
    { type: 0, limit: 24 },
    { type: 1, limit: '1.1' },
    { type: 1, limit: '2' },
  ])
})
