import { decimal, isKnown, type AmountLike } from '#common/money/amounts'
import type { Key } from '#shell/i18n'
import { restoreNumber } from '../../envelopes/amounts'
import { FirstRoundRule } from '../codes'
import type { RoomDraft, RoomRule } from '../requests'

function parse(text: string): Partial<RoomDraft> {
  try {
    return { ...JSON.parse(text) }
  } catch {
    return {}
  }
}

/** Reads the saved entries of the last room created. Returns an empty form if `text` is not a draft. */
export function restoreDraft(text: string): RoomDraft {
  const kept = parse(text)
  return {
    roomBlessing: String(kept.roomBlessing ?? ''),
    joinCountFull: restoreNumber(kept.joinCountFull, 0),
    gameRound: Number(kept.gameRound) || 0,
    gamePlayRule: '1',
    firstRoundRule: kept.firstRoundRule || FirstRoundRule.participants,
    coinType: Number(kept.coinType) || 1,
    roundAmount: restoreNumber(kept.roundAmount, 2),
  }
}

export const leastAmountOf = (rule: RoomRule | undefined, symbol: string) => rule?.[`minAmountPerRound${symbol}`]

export const isShareTooSmall = ({ joinCountFull, roundAmount }: RoomDraft, least: AmountLike) =>
  Number(joinCountFull) >= 1 && roundAmount !== '' && decimal(roundAmount).div(joinCountFull).lt(decimal(least))

export interface Problem {
  /** Shown as a toast. Missing if the form shows an error under the field instead. */
  message?: Key
  mark?: 'players' | 'amount'
}

/** Returns the first problem with the entries, if any. */
export function problemOf(draft: RoomDraft, rule: RoomRule, symbol: string): Problem | undefined {
  const players = decimal(draft.joinCountFull)
  if (!draft.joinCountFull) return { message: 'handOutJieLong.QSRCYRS' }
  if (isKnown(rule.maxJoin) && players.gt(decimal(rule.maxJoin)))
    return { message: 'handOutJieLong.CJRSCCZD', mark: 'players' }
  if (players.lt(rule.minJoin || 1)) return { message: 'handOutJieLong.CJRSDY', mark: 'players' }
  if (!draft.roundAmount) return { message: 'handOutJieLong.QSRMJDJE' }
  if (decimal(draft.roundAmount).lt(decimal(leastAmountOf(rule, symbol)))) return { mark: 'amount' }
}
