/*
 * Supplies the words for a contract: two tables map its numeric codes to translation keys, and two
 * functions format its share and its term. Both tables are partial, so a code without an entry
 * gives undefined.
 */
import { dayText, percentOf, roundHalfUp } from '#common'
import type { Tone } from '#common/controls'
import type { Key } from '#shell/i18n'
import type { McnContract } from '../records'

export const IN_EFFECT = 1

export const STATUSES: Partial<Record<number, { text: Key; tone: Tone }>> = {
  [IN_EFFECT]: { text: '生效中', tone: 'running' },
  2: { text: '已解约', tone: 'waiting' },
}

export const TERMINATIONS: Partial<Record<number, Key>> = { 0: '机构解约', 1: '平台解约', 3: '到期自动解约' }

export const shareText = ({ divideRate }: McnContract) => `${percentOf(divideRate, roundHalfUp)}%`

export const termText = ({ startTime, endTime }: McnContract) =>
  [startTime, endTime].map((time) => dayText(time)).join(' - ')
