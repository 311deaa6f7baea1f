import { ref } from 'vue'
import { listOf, onSuccess } from '#common'
import { language } from '#shell/i18n'
import { china } from './china'
import { remittance_countryList, type CountryItem } from './requests'

export const countries = ref<CountryItem[]>([])
let loading: Promise<unknown> | undefined

/** Loads the countries once; after a failure, the next call tries again. */
export async function loadCountries() {
  loading ??= onSuccess(
    remittance_countryList({ pageNum: 1, pageSize: 306 }),
    ({ list }) => (countries.value = listOf(list)),
  )
  await loading
  if (!countries.value.length) loading = undefined
}

/** The server keeps countries by their Chinese names; readers of other languages see the English ones. */
export const countryName = ({ countryNameZh, countryNameEn }: CountryItem): string =>
  (language() === 'zh' ? countryNameZh : countryNameEn || countryNameZh) || 'Unknown'

export const countryOnRecord = (name: string | undefined): CountryItem | undefined =>
  [china, ...countries.value].find(({ countryNameZh }) => countryNameZh === name)

/** What to show for a Chinese name on record. */
export function recordedCountry(name: string | undefined): string {
  const country = countryOnRecord(name)
  return country ? countryName(country) : name || '--'
}
