import { expect, it } from 'vitest'
import { problemOf, restoreDraft } from './draft'

const draft = { ...restoreDraft(''), joinCountFull: '5', gameRound: 3, roundAmount: '1.1' }
const limits = {
  rule: { minJoin: 3, maxJoin: 20, minAmountPerRoundUSDT: 1 },
  symbol: 'USDT',
  balance: '3.3',
  leastShare: 0.1,
}

it.each([
  [{}, undefined],
  [{ joinCountFull: '', roundAmount: '' }, { message: 'handOutJieLong.QSRCYRS' }],
  [{ joinCountFull: '21' }, { message: 'handOutJieLong.CJRSCCZD', mark: 'players' }],
  [{ joinCountFull: '2' }, { message: 'handOutJieLong.CJRSDY', mark: 'players' }],
  [{ roundAmount: '' }, { message: 'handOutJieLong.QSRMJDJE' }],
  [{ roundAmount: '0.99' }, { mark: 'amount' }],
  [{ roundAmount: '1.11' }, { message: 'handOutJieLong.YEBZ' }],
  [{ roundAmount: '1', joinCountFull: '20' }, { mark: 'average' }],
])('checks %o', (change, problem) => expect(problemOf({ ...draft, ...change }, limits)).toEqual(problem))

it('sets no least amount for a token that the rule does not name', () => {
  expect(problemOf({ ...draft, roundAmount: '0.5' }, { ...limits, symbol: 'BNB' })).toBeUndefined()
})

it('restores a draft, and takes anything else for none', () => {
  expect(restoreDraft(JSON.stringify(draft))).toEqual(draft)
  for (const text of ['{', 'null', '7']) expect(restoreDraft(text)).toEqual(restoreDraft(''))
})
