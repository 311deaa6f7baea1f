import { amountOrDash, isKnown, readTime, type Amount, type Moment } from '#common'
import { language } from './i18n'

export const dayText = (moment?: Moment | null, form = 'YYYY/MM/DD') => readTime(moment)?.format(form) ?? '-'
export const timeText = (moment?: Moment | null) => dayText(moment, 'YYYY/MM/DD HH:mm:ss')

/** A sum or a count, which the server may leave out while there is nothing to add up. */
export const tally = (value?: Amount | null) => (isKnown(value) ? amountOrDash(value) : '0')

/** Chinese in either of its codes. Some texts and pages go by "zh" alone. */
export const isAnyChinese = () => ['zh', 'zh-TW'].includes(language())
