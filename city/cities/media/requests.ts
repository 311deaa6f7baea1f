import { alwaysList, type Id } from '#common'
import { post } from '#shell/server'

export interface CityMediaLink {
  id: Id
  cityId: Id
  mediaType: string
  mediaUrl?: string
  mediaShow?: boolean
  logo?: string
}

export interface MediaForm {
  /** Empty for a new link. */
  id: Id
  cityId: Id
  mediaType: string
  mediaUrl: string
  /** The address as the user has typed it. */
  inpMediaUrl: string
}

export const mediaDetails = alwaysList(post<CityMediaLink[], { cityId: string }>('/city/home/mediaDetails'))
export const switchCityMedia = post<unknown, { mediaId: Id; cityId: Id; switchFlag: boolean }>(
  '/city/home/switchCityMedia',
)
// The server's path is misspelt, so it has to be misspelt here, too.
export const bindCityMedia = post<unknown, MediaForm>('/city/home/bingCityMedia')
