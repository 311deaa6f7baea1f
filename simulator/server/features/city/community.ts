/*
 * Serves the pages of a City from the shared City records: lists, followers, rights and media
 * links. The follower endpoints read or replace the user ids in `followers`, and the media
 * endpoints work on `media`, whose shown links are limited by the City's quota. Changing media
 * goes through `myOpenCity`, while reading goes through `cityOf`. Counts are worked out from the
 * records on each request, so no stored total has to be kept in step.
 */
import type { CityMediaLink, MediaForm } from '#city/cities/media/requests'
import type { CityIntro } from '#city/cities/requests'
import type { CityEquity } from '#city/shell/requests'
import type { Id, PageQuery } from '#common/server/records'
import { personOf } from '#simulator/people'
import { coinPicture, letterMark } from '#simulator/pictures'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { nextId, type World } from '#simulator/server/world'
import { followed, followsUser } from '../follows'
import { slotsOf } from './groups'
import { cities, cityOf, isListed, myOpenCity, newMedia, rowOf, type City } from './records'
import { linksOf } from './tokens'

/**
 * Simulates open Cities: the square, which is the list of all open Cities, and the followers, rights and media of a
 * City.
 */

const mediaColours: Record<string, string> = {
  Github: '#334155',
  Website: '#0284c7',
  Blog: '#059669',
  Video: '#dc2626',
  Forum: '#7c3aed',
}

/**
 * Combines both directions of following: 1 is mutual, 2 means just the user follows, 3 means just
 * the other person follows, and 4 is neither.
 */
function focusStatus(world: World, userId: string) {
  // The user's follow list holds addresses while a City lists user ids, so the id is turned into
  // an address first.
  if (followed(world).includes(personOf(userId).address)) return followsUser(userId) ? 1 : 2
  return followsUser(userId) ? 3 : 4
}

const shownCount = (city: City) => city.media.filter(({ mediaShow }) => mediaShow).length

/**
 * Link ids are stored as numbers, so an id that arrives as text is converted before the strict
 * comparison.
 */
const mediaOf = (city: City, id: Id) =>
  city.media.find((one) => one.id === Number(id)) ?? refuse(160030, 'There is no such link')

type CityRequest = { cityId: Id }

export default feature({
  endpoints: [
    endpoint<PageQuery & { itemType: string | null }>('POST', '/city/square/citySquare', (world, { body }) =>
      paged(
        cities(world)
          .filter((city) => isListed(city) && city.itemType === (body.itemType ?? city.itemType))
          .map(rowOf),
        body,
      ),
    ),
    endpoint('POST', '/city/square/myFocusCityList', (world) =>
      cities(world)
        .filter(({ followers }) => followers.includes(world.user.uid))
        .map(rowOf),
    ),
    endpoint<CityRequest>('POST', '/city/square/cancelFocusCity', (world, { body }) => {
      const city = cityOf(world, body.cityId)
      // Leaves the list's content unchanged if the user doesn't follow the City, so a repeated
      // request does no harm.
      city.followers = city.followers.filter((uid) => uid !== world.user.uid)
    }),
    endpoint<CityRequest, CityIntro>('POST', '/city/home/cityIntro', (world, { body }) => {
      const { cityName, logo, cityCode, cityIntro, userId, followers } = cityOf(world, body.cityId)
      return {
        cityName,
        logo,
        cityCode,
        cityIntro,
        userId: Number(userId),
        focusCount: followers.length,
        isManager: false,
      }
    }),
    endpoint<CityRequest, CityEquity>('POST', '/city/home/cityEquity', (world, { body }) => {
      const city = cityOf(world, body.cityId)
      // Pairs each limit from the quota with the number in use. Links that exist but are hidden
      // don't count as shown.
      return {
        ...slotsOf(world, city),
        cityMediaCount: city.quota.media,
        cityMediaShowCount: shownCount(city),
        cityCoinRelationCount: city.quota.coins,
        alreadyCityCoinRelationCount: linksOf(world, city).length,
      }
    }),

    endpoint<PageQuery & CityRequest>('POST', '/city/home/cityFocusPage', (world, { body }) =>
      paged(
        cityOf(world, body.cityId).followers.map((userId) => ({ userId, focusStatus: focusStatus(world, userId) })),
        body,
      ),
    ),

    endpoint('POST', '/city/mediaTypes', () =>
      Object.keys(mediaColours).map((mediaType) => ({ mediaType, mediaTitle: mediaType })),
    ),
    endpoint<CityRequest, CityMediaLink[]>('POST', '/city/home/mediaDetails', (world, { body }) => {
      const { id: cityId, media } = cityOf(world, body.cityId)
      // Copies each link, so the added City id and logo stay out of the stored records.
      return media.map((link) => ({
        ...link,
        cityId,
        logo: coinPicture(mediaColours[link.mediaType], letterMark(link.mediaType)),
      }))
    }),
    endpoint<CityRequest & { mediaId: Id; switchFlag: boolean }>(
      'POST',
      '/city/home/switchCityMedia',
      (world, { body }) => {
        const city = myOpenCity(world, body.cityId)
        const link = mediaOf(city, body.mediaId)
        // The limit applies just when a hidden link is switched on. With a quota of 3 and 3 links
        // shown, a fourth is refused, while hiding a link or switching on one already shown
        // passes.
        if (body.switchFlag && !link.mediaShow && shownCount(city) >= city.quota.media) {
          refuse(160032, `The City can show at most ${city.quota.media} links`)
        }
        link.mediaShow = body.switchFlag
      },
    ),
    endpoint<MediaForm>('POST', '/city/home/bingCityMedia', (world, { body: { id, cityId, mediaType, mediaUrl } }) => {
      const city = myOpenCity(world, cityId)
      if (!(mediaType in mediaColours) || !/^https?:\/\/\S+$/i.test(mediaUrl)) refuse(160033, 'This is no valid link')
      // Changes just the type and the address, so an edited link keeps its id and stays shown or
      // hidden as before.
      if (id) Object.assign(mediaOf(city, id), { mediaType, mediaUrl })
      else city.media.push(newMedia(world, mediaType, mediaUrl))
    }),
  ],

  operator: {
    'Somebody follows the City': (world) => {
      const [city] = cities(world)
      // The counter gives a different user id each time, so the same follower isn't added twice by
      // this action.
      const { uid, nickname } = personOf(20400000 + nextId(world, 'city follower'))
      // Added at the front, so the newest follower heads the follower page.
      city.followers.unshift(uid)
      return `${nickname} follows ${city.cityName}`
    },
    'Follow a City on the host’s own page': (world) => {
      const { uid } = world.user
      // Picks the first listed City that the user doesn't follow yet, so repeated use works
      // through the list. Once none is left, it is undefined and nothing is changed.
      const city = cities(world).find((one) => isListed(one) && !one.followers.includes(uid))
      city?.followers.unshift(uid)
      return city ? `You follow ${city.cityName}` : 'You follow them all'
    },
  },
})
