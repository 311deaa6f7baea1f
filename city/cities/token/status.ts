/*
 * Turns the status of a token application into a translated label with its tone; an unlisted
 * status gives undefined, so callers must allow for no tag.
 */
import type { Tone } from '#common/controls'
import { t, type Key } from '#shell/i18n'
import { CoinApplyStatus } from './requests'

const states: Record<number, [Key, Tone] | undefined> = {
  [CoinApplyStatus.inReview]: ['审核中', 'waiting'],
  [CoinApplyStatus.approved]: ['已通过', 'good'],
  [CoinApplyStatus.denied]: ['未通过', 'bad'],
}

export function tagOf(applyStatus: number) {
  const state = states[applyStatus]
  return state && { text: t(state[0]), tone: state[1] }
}
