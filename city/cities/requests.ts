import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { get, post, postTo } from '#shell/server'

/** Requests and records that several features of City share. */

/** The status of an application. An approved City isn't open until the user has paid for it: see `cityOpen`. */
export const CityStatus = { draft: 1, inReview: 2, approved: 3, rejected: 4, takenDown: 5 } as const

export interface CityRow {
  id: Id
  logo?: string
  cityName?: string
  cityCode?: string
  /** The number of followers. */
  focusCount?: number
  cityStatus?: number
  cityOpen?: boolean
  /** Whether the City is listed in the square. */
  cityOnOff?: boolean
  commitAt?: Moment
  auditAt?: Moment
  offAt?: Moment
  offRemark?: string
}

export interface CityIntro {
  cityName?: string
  logo?: string
  cityCode?: string
  focusCount?: number
  cityIntro?: string
  isManager?: boolean
  /** The owner. */
  userId?: Id
}

export interface CityTypeOption {
  itemType: string
  itemTitle: string
}

export interface CityMediaType {
  mediaType: string
  mediaTitle: string
}

/** The terms that each payment sends along. */
export interface PayTerms {
  coinType: number
  /** Always 1: from the user's account. */
  payType: 1
  discount?: Amount
  exchangeRate?: Amount
}

/** The page query that returns all of a user's Cities at once. There are only a few. */
export const EVERY_CITY = { pageNum: 1, pageSize: 10_000 }

export const cityPage = post<PageResult<CityRow>, PageQuery & { cityStatus?: number }>('/city/cityPage')
export const cityApplyLimit = get<number>('/city/cityApplyLimit')
export const cityIntro = post<CityIntro, { cityId: string }>('/city/home/cityIntro')
export const myFocusCityList = alwaysList(post<CityRow[]>('/city/square/myFocusCityList'))
export const navigation_list = alwaysList(post<CityTypeOption[]>('/navigation/city/type'))
export const city_mediaTypes = alwaysList(post<CityMediaType[]>('/city/mediaTypes'))
export const media_upload = postTo<{ url?: string }, FormData>('/media/upload/')
