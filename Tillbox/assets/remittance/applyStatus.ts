import type { Tone } from '#common/controls'
import { t, type Key } from '#shell/i18n'
import type { RemittanceOrder } from '../identity/requests'

export const applyStatus = {
  review: 0,
  paid: 1,
  received: 2,
  appealed: 3,
  appealAnswered: 4,
  refused: 5,
  refunded: 6,
} as const

/** The text and the tone of each state. */
const RemittanceApplyStatus: Partial<Record<number, { text: Key; tone: Tone }>> = {
  [applyStatus.review]: { text: 'remit.DSH', tone: 'waiting' },
  [applyStatus.paid]: { text: 'remit.YHKDQR', tone: 'waiting' },
  [applyStatus.received]: { text: 'remit.HKCG', tone: 'good' },
  [applyStatus.appealed]: { text: 'remit.SSZ', tone: 'waiting' },
  [applyStatus.appealAnswered]: { text: 'remit.SSYCL', tone: 'good' },
  [applyStatus.refused]: { text: 'remit.SHBTG', tone: 'bad' },
  [applyStatus.refunded]: { text: 'remit.YTK', tone: 'bad' },
}

/** Returns the text and the tone of an order's state. The text is '' for an unknown code. */
export function statusOf(order: Pick<RemittanceOrder, 'applyStatus'>): { status: string; tone: Tone } {
  const known = RemittanceApplyStatus[order.applyStatus]
  return known ? { status: t(known.text), tone: known.tone } : { status: '', tone: 'quiet' }
}
