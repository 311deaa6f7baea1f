import { amountOrDash, isKnown, readTime, type Amount, type Moment } from '#common'
import { language } from './i18n'

export const dayText = (moment?: Moment | null, form = 'YYYY/MM/DD') => readTime(moment)?.format(form) ?? '-'
export const timeText = (moment?: Moment | null) => dayText(moment, 'YYYY/MM/DD HH:mm:ss')

/** Formats a total or a count. A missing value shows as "0", because the server may leave out totals that are 0. */
export const totalText = (value?: Amount | null) => (isKnown(value) ? amountOrDash(value) : '0')

/** Whether the language is simplified or traditional Chinese. Some pages check for "zh" only. */
export const isAnyChinese = () => ['zh', 'zh-TW'].includes(language())
