import { formatMoment, readTime, type Moment } from '#common'
import { language } from '#shell/i18n'

/** What stands between two words: Chinese has nothing there. */
export const blank = () => (language() === 'zh' ? '' : ' ')

/** Several texts as one line, without those that are missing. */
export const joined = (...parts: (string | number | false | null | undefined)[]) =>
  parts
    .filter((part) => part || part === 0)
    .map((part) => String(part).trim())
    .join(blank())

export const quoted = (name: string | undefined) => name && `“${name}”`

export const timeText = (moment: Moment | null | undefined, form: string) =>
  readTime(moment) ? formatMoment(moment, form) : '-'
