/*
 * Holds the City records and the lookups through which the other City features reach them.
 * seedCities builds a fixed set, whose contents depend on whether the user is new, and the records
 * are then changed in place, for example when slots are bought. The lookups build on each other:
 * cityOf finds a City, myCity also demands ownership, and myOpenCity also demands that it is
 * listed, each with its own refusal. Ids come from a counter, so the order in which the seeds are
 * created matters to the other files that name Cities by id.
 */
import type { CityApplication } from '#city/cities/application/requests'
import type { CityRow } from '#city/cities/requests'
import type { Id } from '#common/server/records'
import { contacts } from '#simulator/people'
import { picture } from '#simulator/pictures'
import { refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { nextId, slice, type World } from '#simulator/server/world'

/** The records of all Cities: the user's own in every state, and those of others. */

export const status = { draft: 1, inReview: 2, approved: 3, rejected: 4, takenDown: 5 }

export const cityTypes = ['Social', 'DeFi', 'Games', 'Art', 'Travel', 'Learning']

export interface CityMedia {
  id: number
  mediaType: string
  mediaUrl: string
  mediaShow: boolean
}

/**
 * The two media lists of the application are left out in favour of the single media list below.
 */
export interface City extends Omit<CityApplication, 'mediaList' | 'cityMediaList'> {
  id: number
  userId: string
  /**
   * Missing on seeded Cities that haven't been opened.
   */
  cityCode?: string
  cityStatus: number
  /**
   * Not enough by itself to make a City visible: isListed also asks for the approved status.
   */
  cityOpen: boolean
  offAt?: number
  offRemark?: string
  media: CityMedia[]
  /** User ids, newest first. */
  followers: string[]
  /**
   * Upper limits, not what is left. groups.ts counts settled groups against normal and super, and
   * tokens.ts counts links against coins.
   */
  quota: { normal: number; super: number; media: number; coins: number }
}

const COLOURS = ['#0284c7', '#7c3aed', '#db2777', '#ea580c', '#059669', '#4f46e5', '#0e7490']

/**
 * Draws a logo that depends on nothing but the index, so a City looks the same each time. Index 8
 * takes colour 8 % 7 = 1, puts the circle at x = 9 + 56 % 23 = 19, and starts the towers at y = 19
 * and y = 21. The remainders keep the shapes inside the 40 × 40 square.
 */
const skyline = (index: number) =>
  picture(
    `<rect width="40" height="40" fill="${COLOURS[index % COLOURS.length]}"/>` +
      `<circle cx="${9 + ((index * 7) % 23)}" cy="11" r="5" fill="#fde68a"/>` +
      '<path d="M0 40V25h6v-5h7v8h5V17h7v9h6v-4h9v18z" fill="#fff" opacity=".35"/>' +
      `<path d="M4 40V28h7v12zm9 0V${13 + (index % 5) * 2}h8V40zm10 0V${27 - (index % 3) * 3}h6V40zm8 0V30h6v10z" fill="#fff"/>`,
  )

/**
 * Spreads neighbouring ids apart: 1001 × 7919 = 7926919, which gives CT926919. As 7919 shares no
 * factor with 1,000,000, ids below a million never collide. The number isn't padded, so codes can
 * differ in length.
 */
export const codeOf = (id: number) => `CT${(id * 7919) % 1_000_000}`

/**
 * An empty draft that belongs to the user. Each call uses up an id, even if the caller then
 * overrides the other fields.
 */
export const newCity = (world: World): City => ({
  id: nextId(world, 'city'),
  userId: world.user.uid,
  logo: '',
  cityName: '',
  cityIntro: '',
  cityLanguageList: [],
  chainCodeList: [],
  itemType: '',
  contractAddress: '',
  dappUrl: '',
  email: '',
  cityStatus: status.draft,
  cityOpen: false,
  media: [],
  followers: [],
  quota: { normal: 2, super: 1, media: 3, coins: 2 },
})

export const newMedia = (world: World, mediaType: string, mediaUrl: string, mediaShow = false): CityMedia => ({
  id: nextId(world, 'city media'),
  mediaType,
  mediaUrl,
  mediaShow,
})

/**
 * Made-up ids in steps of 13: 20310001, 20310014 and so on. A size of 0 gives an empty list.
 */
const followerIds = (size: number) => Array.from({ length: size }, (_, index) => String(20310001 + index * 13))

function seedCities(world: World): City[] {
  // Shared by all calls of city below. In the returned object, logo reads it before itemType
  // increases it, so both use the same value.
  let index = 0
  // The fields in more are spread last and win over the defaults, even when they are undefined.
  // This is how a draft loses its commitAt and auditAt.
  const city = (cityName: string, days: number, more: Partial<City> = {}): City => {
    const blank = newCity(world)
    return {
      ...blank,
      cityName,
      cityCode: codeOf(blank.id),
      logo: skyline(index),
      cityIntro: `${cityName} is where our members meet, share what they build and help newcomers find their feet.`,
      itemType: cityTypes[index++ % cityTypes.length],
      chainCodeList: ['BSC', 'ETH'],
      email: 'hello@city.example',
      cityStatus: status.approved,
      cityOpen: true,
      commitAt: daysAgo(days, '10:24'),
      auditAt: daysAgo(days - 1, '15:02'),
      ...more,
    }
  }
  const unopened = { cityOpen: false, cityCode: undefined }

  // The phone opens this City by default. For a new user, it belongs to somebody else.
  const first = city('Harbour Lights', 121, {
    userId: world.user.isNew ? contacts[0].uid : world.user.uid,
    cityLanguageList: [
      { languageSymbol: 'zh', cityName: '港灣燈火', cityIntro: '成員在這裡相聚、分享作品、幫助新人。' },
    ],
    followers: [...contacts.map(({ uid }) => uid), ...(world.user.isNew ? [] : [world.user.uid]), ...followerIds(56)],
    quota: { normal: 3, super: 2, media: 3, coins: 3 },
    media: [
      newMedia(world, 'Github', 'https://code.example/harbour-lights', true),
      newMedia(world, 'Website', 'https://harbour-lights.example', true),
      newMedia(world, 'Blog', 'https://blog.example/harbour-lights/notes-from-the-quay'),
      newMedia(world, 'Video', 'http://video.example/@harbourlights'),
    ],
  })
  // Covers the states a user's own City can be in, from draft to taken down. Their order counts:
  // after the first City, Trail Makers is the seventh to be created, and groups.ts and tokens.ts
  // refer to a City of the user as 1007.
  const own = world.user.isNew
    ? []
    : [
        city('Night Market', 4, unopened),
        city('Paper Kites', 2, { ...unopened, cityStatus: status.inReview, auditAt: undefined }),
        city('Tea Terrace', 0, {
          ...unopened,
          cityStatus: status.draft,
          commitAt: undefined,
          auditAt: undefined,
          logo: '',
        }),
        city('Moon Traders', 19, { ...unopened, cityStatus: status.rejected }),
        city('Old Arcade', 170, {
          cityStatus: status.takenDown,
          offAt: daysAgo(33, '09:15'),
          offRemark: 'Repeated advertising in its group chats',
        }),
        city('Trail Makers', 61, { followers: followerIds(12) }),
      ]
  const others = ['Amber', 'Cedar', 'Pixel', 'Coral', 'Summit', 'Velvet', 'Solar', 'Maple'].flatMap((word, row) =>
    ['Bay', 'Guild', 'Commons', 'Works', 'Garden'].map((place, column) => {
      // Runs from 0 to 39 over the 8 × 5 names and makes the other values vary in a repeatable
      // way. For at = 4, the City gets 148 % 140 = 8 made-up followers.
      const at = row * 5 + column
      // True in the second column, so a user who isn't new follows the eight Guilds. One of them
      // is number 36, Maple Guild, which shows a followed City that was taken down.
      const isFollowed = !world.user.isNew && at % 5 === 1
      return city(`${word} ${place}`, 30 + at, {
        userId: contacts[at % contacts.length].uid,
        followers: [...(isFollowed ? [world.user.uid] : []), ...followerIds((at * 37) % 140)],
        ...(at === 36 && { cityStatus: status.takenDown, offAt: daysAgo(6) }),
      })
    }),
  )
  return [first, ...own, ...others]
}

export const cities = slice('cities', seedCities)

export const myCities = (world: World) => cities(world).filter(({ userId }) => userId === world.user.uid)

/**
 * Both conditions are needed: Night Market is approved but not open yet, and Old Arcade is still
 * marked open although it was taken down.
 */
export const isListed = ({ cityOpen, cityStatus }: City) => cityOpen && cityStatus === status.approved

/**
 * An undefined id becomes NaN, which equals no id, so it ends in the same refusal as an unknown
 * one.
 */
export const cityOf = (world: World, id: Id | undefined) =>
  cities(world).find((city) => city.id === Number(id)) ?? refuse(160001, 'There is no such City')

/**
 * Existence is checked before ownership, so an unknown id and somebody else's City give different
 * error codes.
 */
export function myCity(world: World, id: Id | undefined) {
  const city = cityOf(world, id)
  return city.userId === world.user.uid ? city : refuse(160002, 'Only the owner of the City can do this')
}

export function myOpenCity(world: World, id: Id | undefined) {
  const city = myCity(world, id)
  return isListed(city) ? city : refuse(160003, 'This City is not open')
}

/**
 * The short form of a City for lists. Followers are reduced to their number, and cityOnOff is
 * worked out from the status rather than stored.
 */
export function rowOf(city: City): CityRow {
  const { id, logo, cityName, cityCode, cityStatus, cityOpen, commitAt, auditAt, offAt, offRemark } = city
  const times = { commitAt, auditAt, offAt }
  return {
    id,
    logo,
    cityName,
    cityCode,
    cityStatus,
    cityOpen,
    offRemark,
    ...times,
    focusCount: city.followers.length,
    cityOnOff: isListed(city),
  }
}
