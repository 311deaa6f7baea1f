import { beforeEach, describe, expect, it, vi } from 'vitest'
import {
  formatAccount,
  formatNumPopularity,
  formatTime,
  getMyTotalUSD,
  getProgressRate,
  shortenAddress,
} from './format'

vi.mock('./i18n', () => ({ t: (key: string, { data = '' } = {}) => `${key} ${data}`.trim() }))

// Built from local date parts, so the clock reads noon in any time zone.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 0, 13, 12) }))

describe('how long ago', () => {
  // A negative count gives a time in the future, which counts as "just now".
  const minutes = (count: number) => Date.now() - count * 60_000
  it.each([
    [-5, 'GG'],
    [1, 'GG'],
    [2.9, 'FZQ 1'],
    [3, 'FZQ 3'],
    [59, 'FZQ 30'],
    [60, 'XSQ 1'],
    [23 * 60, 'XSQ 10'],
    [24 * 60, 'TQ 1'],
    [4 * 24 * 60, 'TQ 3'],
    [5 * 24 * 60, '2024-1-8'],
  ])('shows %d minutes as %s', (count, text) => {
    expect(formatTime(minutes(count))).toBe(text)
  })

  it('reads times as the server writes them, and shows "just now" for an invalid one', () => {
    expect(formatTime('2024-01-13 08:30:00')).toBe('XSQ 3')
    expect(formatTime('soon')).toBe('GG')
  })
})

it('shortens popularity, progress, accounts and addresses', () => {
  // The limits themselves stay below the next unit: 1000 remains a number, and 1,000,000 is still
  // in K. 1.005 rounds half up to 1.01.
  expect([1000, 1001, 1_000_000, 1_005_000].map(formatNumPopularity)).toEqual([1000, '1K', '1000K', '1.01M'])
  expect([getProgressRate(3, 1), getProgressRate(0, 5), getProgressRate(8, '')]).toEqual([33.33, 0, 0])
  // The two visible parts of a short name may overlap: `meilin` gives `mei` and `ilin`.
  expect(['', '12345678', 'meilin@yaro.example'].map(formatAccount)).toEqual([
    '--',
    '1234****5678',
    'mei****ilin@yaro.example',
  ])
  expect(shortenAddress('0x9c41f2a07be1d5c3')).toBe('0x9c41....d5c3')
  expect(shortenAddress('0x9c41f2a07be1d5c3', true)).toBe('0x9c....5c3')
  // Adding plain numbers would give 0.30000000000000004. The coin without a balance record counts
  // as 0.
  expect(
    getMyTotalUSD([{ userBalanceInfoVo: { totalWorth: '0.1' } }, { userBalanceInfoVo: { totalWorth: 0.2 } }, {}]),
  ).toBe(0.3)
})
