import { asReceived, grouped, readTime, type Amount, type Moment } from '#common'
import { language } from './i18n'

export const dayText = (moment?: Moment | null, form = 'YYYY/MM/DD') => readTime(moment)?.format(form) ?? '-'
export const timeText = (moment?: Moment | null) => dayText(moment, 'YYYY/MM/DD HH:mm:ss')

/** A price or an amount of an order, with every digit that the server wrote; "--" where it wrote none. */
export const figure = (value?: Amount | null) => grouped(asReceived(value))

/** A sum or a count, which the server may leave out while there is nothing to add up. */
export const tally = (value?: Amount | null) => grouped(asReceived(value, '0'))

/** Chinese in either of its codes. Some texts and pages go by "zh" alone. */
export const isAnyChinese = () => ['zh', 'zh-TW'].includes(language())
