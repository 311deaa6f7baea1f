import { listOf, resultOf } from '#common'
import { required, type Rule } from '../parts/useRules'
import type { CityMediaType } from '../requests'
import { checkCityName, type CityApplication, type CityLanguage, type CityProfile, type MediaLink } from './requests'

export const NAME_LIMIT = 16
export const INTRO_LIMIT = 200

export const isEmail = (text: string) => /^[\w.\u4e00-\u9fa5-]+@[\w.-]+\.[a-z]{2,8}$/i.test(text)

/**
 * Turns a City's record into a form. Fields that the user can edit are never undefined. All other fields are kept, to be
 * sent back unchanged.
 */
export const profileOf = (city: Partial<CityProfile> = {}): CityProfile => ({
  ...city,
  id: city.id ?? '',
  logo: city.logo ?? '',
  cityName: city.cityName ?? '',
  cityIntro: city.cityIntro ?? '',
  cityLanguageList: listOf(city.cityLanguageList).map((entry) => ({
    ...entry,
    languageSymbol: entry.languageSymbol ?? '',
    cityName: entry.cityName ?? '',
    cityIntro: entry.cityIntro ?? '',
  })),
})

export const applicationOf = (city: Partial<CityApplication> = {}): CityApplication => ({
  ...profileOf(city),
  chainCodeList: listOf(city.chainCodeList),
  itemType: city.itemType ?? '',
  contractAddress: city.contractAddress ?? '',
  dappUrl: city.dappUrl ?? '',
  email: city.email ?? '',
})

/** Returns a copy of the form to send. Later input doesn't change the copy. */
export const snapshotOf = <Form extends CityProfile>(form: Form, languages: CityLanguage[] = []): Form => ({
  ...form,
  cityLanguageList: form.cityLanguageList.map((entry) => ({
    ...entry,
    langList: entry.langList ?? languages,
    langPicker: false,
  })),
})

/**
 * Returns a row for each media type, with the link that the user has typed or saved. Saved links of other media types
 * have rows, too.
 */
export function mediaRows(
  types: CityMediaType[],
  saved: MediaLink[],
  typed: Record<string, string>,
): Required<Omit<MediaLink, 'id'>>[] {
  const kinds = new Set([...types, ...saved].map(({ mediaType }) => mediaType))
  return [...kinds].map((mediaType) => {
    const link = saved.find((one) => one.mediaType === mediaType)
    const inpMediaUrl = typed[mediaType] ?? link?.mediaUrl ?? ''
    const mediaTitle = types.find((type) => type.mediaType === mediaType)?.mediaTitle ?? mediaType
    return { ...link, mediaType, mediaTitle, inpMediaUrl, mediaUrl: inpMediaUrl.trim() }
  })
}

/**
 * Returns what is wrong with a City's name. If the check on the server fails, the name counts as valid, because the
 * server checks it again when the form is sent.
 */
async function nameProblem(cityName: string, ownNames: (string | undefined)[]) {
  if (!cityName.trim()) return 'cityApply.QSR'
  if (cityName.length > NAME_LIMIT) return 'cityApply.MCYBZC'
  const isTaken = await resultOf(checkCityName({ cityName })).catch(() => false)
  return isTaken === true && !ownNames.some((name) => name?.trim() === cityName.trim()) && 'cityApply.MCYBZC'
}

/**
 * The rules for a City's profile. `ownNames` are names that this City has or had: the server reports them as taken, but the
 * City may use them. Each language entry has its own rules, named by position: `selectLang0`, `selectCityName0`,
 * `selectCityIntro0`.
 */
export function profileRules(form: CityProfile, ...ownNames: (string | undefined)[]): Record<string, Rule> {
  const rules: Record<string, Rule> = {
    cityName: [form.cityName, (name) => nameProblem(name, ownNames)],
    cityIntro: [form.cityIntro, required('cityApply.QSRJJ')],
  }
  form.cityLanguageList.forEach((entry, index) => {
    rules[`selectLang${index}`] = [entry.languageSymbol, required('cityApply.QXZYY')]
    rules[`selectCityName${index}`] = [entry.cityName, required('cityApply.QSR')]
    rules[`selectCityIntro${index}`] = [entry.cityIntro, required('cityApply.QSRJJ')]
  })
  return rules
}
