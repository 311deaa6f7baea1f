import { asReceived, readTime, type Amount, type Moment } from '#common'
import { language } from './i18n'

export const dayText = (moment?: Moment | null, form = 'YYYY/MM/DD') => readTime(moment)?.format(form) ?? '-'
export const timeText = (moment?: Moment | null) => dayText(moment, 'YYYY/MM/DD HH:mm:ss')

/** A figure of a record as the server wrote it. What the record leaves out is 0. */
export const figure = (value?: Amount | null) => asReceived(value, '0')

/** Chinese in either of its codes. Some texts and pages go by "zh" alone. */
export const isAnyChinese = () => ['zh', 'zh-TW'].includes(language())
