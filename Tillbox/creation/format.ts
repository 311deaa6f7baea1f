import { amountOrDash, amountOrZero, type Amount, type AmountLike, type LoadedRecord } from '#common'
import { formatNumPopularity } from '#shell/format'
import { language } from '#shell/i18n'
import type { NamedGift } from './records'

/** An amount with four decimals at most, or "--" if it is missing. */
export const plainAmount = (value: AmountLike) => amountOrDash(value, 4)

export const popularity = (score: number | undefined) => String(formatNumPopularity(score ?? 0))

/** Chooses between the Chinese and the English name that the server sends. */
export const inLanguage = (chinese?: string, english?: string) => (language() === 'zh' ? chinese : english) ?? ''

export const giftNameOf = (gift: NamedGift) => inLanguage(gift.giftName, gift.giftNameEn)

export const giftsText = (gift: NamedGift) => `${giftNameOf(gift)} * ${gift.giftQuantity ?? 0}`

/** A total in a record: undefined while loading, "--" if that failed, 0 if the server's answer leaves the total out. */
export function shownAmount<Field extends string>(of: LoadedRecord<Partial<Record<Field, Amount>>>, field: Field) {
  if (of.record.value) return amountOrZero(of.record.value[field], 4)
  return of.loading.value ? undefined : '--'
}
