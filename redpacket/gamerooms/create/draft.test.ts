/*
 * Checks the room form's saved entries and the order in which its problems are found. The cases
 * change one valid draft, so each result comes from the changed fields alone.
 */
import { expect, it } from 'vitest'
import { isShareTooSmall, problemOf, restoreDraft } from './draft'

/**
 * Starts from the empty form, so fields not listed here keep their defaults.
 */
const draft = { ...restoreDraft(''), joinCountFull: '5', gameRound: 3, roundAmount: '1.1' }
const rule = { minJoin: 3, maxJoin: 20, minAmountPerRoundUSDT: 1 }

// In the second case both fields are empty, and only the missing player count is reported.
it.each([
  [{}, undefined],
  [{ joinCountFull: '', roundAmount: '' }, { message: 'handOutJieLong.QSRCYRS' }],
  [{ joinCountFull: '21' }, { message: 'handOutJieLong.CJRSCCZD', mark: 'players' }],
  [{ joinCountFull: '2' }, { message: 'handOutJieLong.CJRSDY', mark: 'players' }],
  [{ roundAmount: '' }, { message: 'handOutJieLong.QSRMJDJE' }],
  [{ roundAmount: '0.99' }, { mark: 'amount' }],
])('finds the first problem of a draft with %o', (change, problem) =>
  expect(problemOf({ ...draft, ...change }, rule, 'USDT')).toEqual(problem),
)

// 1 / 20 = 0.05 is below 0.1, 1 / 10 is exactly the minimum, and without a player count nothing is
// compared.
it('finds shares too small only if each player would get less than the minimum', () => {
  const shares = (joinCountFull: string) => isShareTooSmall({ ...draft, roundAmount: '1', joinCountFull }, 0.1)
  expect(['20', '10', ''].map(shares)).toEqual([true, false, false])
})

it('has no minimum for a token that the rule leaves out', () => {
  expect(problemOf({ ...draft, roundAmount: '0.5' }, rule, 'BNB')).toBeUndefined()
})

it('restores a draft, and returns an empty form for any other text', () => {
  expect(restoreDraft(JSON.stringify(draft))).toEqual(draft)
  // Broken JSON is caught, while null and 7 parse but have no fields to spread.
  for (const text of ['{', 'null', '7']) expect(restoreDraft(text)).toEqual(restoreDraft(''))
})
