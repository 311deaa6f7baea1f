import { amountText, type Amount, type AmountLike, type LoadedRecord } from '#common'
import { formatNumPopularity } from '#shell/format'
import { language } from '#shell/i18n'
import type { NamedGift } from './records'

/** Amounts here have four places at most; one that a record leaves out is 0. */
export const plainAmount = (value: AmountLike) => amountText(value, 4)

export const popularity = (score: number | undefined) => String(formatNumPopularity(score ?? 0))

/** The server names things in Chinese and in English. */
export const inLanguage = (chinese?: string, english?: string) => (language() === 'zh' ? chinese : english) ?? ''

export const giftNameOf = (gift: NamedGift) => inLanguage(gift.giftName, gift.giftNameEn)

export const giftsText = (gift: NamedGift) => `${giftNameOf(gift)} * ${gift.giftQuantity ?? 0}`

/** An amount of a record that may not be there: nothing while it loads, "--" where it could not be had. */
export function shownAmount<Field extends string>(
  of: LoadedRecord<Partial<Record<Field, Amount>>>,
  field: Field,
  write = plainAmount,
) {
  if (of.record.value) return write(of.record.value[field])
  return of.loading.value ? undefined : '--'
}
