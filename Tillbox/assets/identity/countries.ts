import { ref } from 'vue'
import { listOf, onSuccess } from '#common'
import { language } from '#shell/i18n'
import { china } from './china'
import { remittance_countryList, type CountryItem } from './requests'

export const countries = ref<CountryItem[]>([])
let loading: Promise<unknown> | undefined

/** Loads the list of countries once. After a failure, the next call tries again. */
export async function loadCountries() {
  loading ??= onSuccess(
    remittance_countryList({ pageNum: 1, pageSize: 306 }),
    ({ list }) => (countries.value = listOf(list)),
  )
  await loading
  if (!countries.value.length) loading = undefined
}

/** Returns a country's name: in Chinese if that is the user's language, otherwise in English. */
export const countryName = ({ countryNameZh, countryNameEn }: CountryItem): string =>
  (language() === 'zh' ? countryNameZh : countryNameEn || countryNameZh) || 'Unknown'

/** Finds a country by its Chinese name, under which the server stores it. */
export const findCountry = (name: string | undefined): CountryItem | undefined =>
  [china, ...countries.value].find(({ countryNameZh }) => countryNameZh === name)

/** Translates a country's Chinese name for the user. */
export function translateCountry(name: string | undefined): string {
  const country = findCountry(name)
  return country ? countryName(country) : name || '--'
}
