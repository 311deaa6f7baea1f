import type { Tone } from '#common/controls'
import { t, type Key } from '#shell/i18n'

export const REDEEMED = 3

const statuses: Partial<Record<number, [Key, Tone]>> = {
  1: ['bill.SHZ', 'waiting'],
  2: ['bill.YQX', 'quiet'],
  [REDEEMED]: ['bill.YSH', 'good'],
}

/** How a redemption stands; without words for a status that is not known. */
export function statusOf(redemptionStatus: number | undefined): { status: string; tone: Tone } {
  const [text, tone = 'quiet'] = statuses[redemptionStatus ?? 0] ?? []
  return { status: text ? t(text) : '', tone }
}
