import { alwaysList, type Amount, type Id, type Moment } from '#common'
import { post } from '#shell/server'
import type { PayTerms } from '../requests'

export interface ChainOption {
  chainCode: string
  chainName: string
}

export interface CityLanguage {
  symbol: string
  language: string
}

export interface LanguageEntry {
  languageSymbol: string
  cityName: string
  cityIntro: string
  /** The languages that were offered when the user chose this one. */
  langList?: CityLanguage[]
  langPicker?: boolean
}

export interface MediaLink {
  id?: Id
  mediaType: string
  mediaUrl: string
  mediaTitle?: string
  inpMediaUrl?: string
}

/** The fields of an application that can still be changed once the City is open. */
export interface CityProfile {
  id: Id
  logo: string
  cityName: string
  cityIntro: string
  cityLanguageList: LanguageEntry[]
}

export interface CityApplication extends CityProfile {
  chainCodeList: string[]
  itemType: string
  contractAddress: string
  dappUrl: string
  email: string
  // The next two fields are only in requests.
  cityMediaList?: MediaLink[]
  itemTypeArr?: string[]
  // The fields below are only in responses.
  mediaList?: MediaLink[]
  chainNames?: string[]
  cityStatus?: number
  cityOpen?: boolean
  commitAt?: Moment
  auditAt?: Moment
}

/** The quote for opening a City. */
export interface CityOpenPrice {
  cityName?: string
  logo?: string
  usdtPrice?: Amount
  brixPrice?: Amount
  discount?: Amount
  exchangeRate?: Amount
  freeOpen?: boolean
}

export interface OpeningPayment extends PayTerms {
  cityId: Id
  amount?: Amount
}

export const chain_list = alwaysList(post<ChainOption[]>('/chain/list'))
export const language_list = alwaysList(post<CityLanguage[]>('/city/language'))
/** Returns true if the name is taken. */
export const checkCityName = post<boolean, { cityName: string }>('/city/checkCityName')
export const city_getCity = post<CityApplication, { cityId: Id }>('/city/getCity')
export const city_save = post<CityApplication, CityApplication>('/city/save')
export const city_commit = post<CityApplication, CityApplication>('/city/commit')
export const cancelCommit = post<unknown, { cityId: Id }>('/city/cancelCommit')
/** Returns the price of opening the City. Despite its name, it doesn't open the City. */
export const openCity = post<CityOpenPrice, { cityId: Id }>('/city/openCity')
export const confirmPayment = post<unknown, OpeningPayment>('/city/confirmPayment')
export const modifyCityInfo = post<unknown, CityProfile>('/city/home/modifyCityInfo')
