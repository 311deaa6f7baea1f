import type { Tone } from '../../../common/controls/StatusMark/tone'
import type { Key } from '../../shell/i18n'

export const applyStatus = {
  review: 0, paid: 1, received: 2, appealed: 3, appealAnswered: 4, refused: 5, refunded: 6,
} as const

/** The state of a remittance, by its code. */
export const RemittanceApplyStatus: Partial<Record<number, { text: Key; tone: Tone }>> = {
  [applyStatus.review]: { text: 'remit.DSH', tone: 'waiting' },
  [applyStatus.paid]: { text: 'remit.YHKDQR', tone: 'waiting' },
  [applyStatus.received]: { text: 'remit.HKCG', tone: 'good' },
  [applyStatus.appealed]: { text: 'remit.SSZ', tone: 'waiting' },
  [applyStatus.appealAnswered]: { text: 'remit.SSYCL', tone: 'done' },
  [applyStatus.refused]: { text: 'remit.SHBTG', tone: 'bad' },
  [applyStatus.refunded]: { text: 'remit.YTK', tone: 'bad' },
}
