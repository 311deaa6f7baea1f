import { formatMoment, type Moment } from '#common'
import { language } from '#shell/i18n'

/** Texts that follow each other: directly in Chinese, with one blank between them elsewhere. */
export const joined = (...parts: (string | number | null | undefined)[]) =>
  parts
    .map((part) => String(part ?? '').trim())
    .filter(Boolean)
    .join(language() === 'zh' ? '' : ' ')

export const timeText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD HH:mm:ss')

export const dayText = (moment: Moment | undefined) => formatMoment(moment, 'YYYY/MM/DD')
