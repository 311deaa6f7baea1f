import { amountOrDash, amountOrZero, type Amount, type AmountLike, type LoadedRecord } from '#common'
import { formatNumPopularity } from '#shell/format'
import { language } from '#shell/i18n'
import type { NamedGift } from './records'

/** Amounts here have four places at most. */
export const plainAmount = (value: AmountLike) => amountOrDash(value, 4)

export const popularity = (score: number | undefined) => String(formatNumPopularity(score ?? 0))

/** The server names things in Chinese and in English. */
export const inLanguage = (chinese?: string, english?: string) => (language() === 'zh' ? chinese : english) ?? ''

export const giftNameOf = (gift: NamedGift) => inLanguage(gift.giftName, gift.giftNameEn)

export const giftsText = (gift: NamedGift) => `${giftNameOf(gift)} * ${gift.giftQuantity ?? 0}`

/** A sum of a record: nothing while that loads, "--" where it could not be had, 0 where nothing has come together. */
export function shownAmount<Field extends string>(of: LoadedRecord<Partial<Record<Field, Amount>>>, field: Field) {
  if (of.record.value) return amountOrZero(of.record.value[field], 4)
  return of.loading.value ? undefined : '--'
}
