import type { Tone } from '#common/controls'
import { t, type Key } from '#shell/i18n'

export const REDEEMED = 3

const statuses: Partial<Record<number, [Key, Tone]>> = {
  1: ['bill.SHZ', 'waiting'],
  2: ['bill.YQX', 'quiet'],
  [REDEEMED]: ['bill.YSH', 'good'],
}

/** The text and colour for the status of a redemption. The text is empty if the status is unknown. */
export function statusOf(redemptionStatus: number | undefined): { status: string; tone: Tone } {
  const [text, tone = 'quiet'] = statuses[redemptionStatus ?? 0] ?? []
  return { status: text ? t(text) : '', tone }
}
