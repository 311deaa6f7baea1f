/*
 * Takes a City from application to opening. `save` stores a draft, committing saves again and puts
 * it in review, and the operator approves or rejects it. A rejected application can be edited like
 * a draft, while an approved one gets a price from `quoteFor` and opens after payment. The steps
 * change the same City record in place, and its `cityStatus` and `cityOpen` decide which step is
 * allowed next.
 */
import type { CityApplication, CityOpenPrice, CityProfile, OpeningPayment } from '#city/cities/application/requests'
import type { Id, PageQuery } from '#common/server/records'
import { priceOf } from '#simulator/server/coins'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import type { World } from '#simulator/server/world'
import { BRIX_PRICE_SHARE, checkTerms, inBrix, pay } from './orders'
import {
  cities,
  cityTypes,
  codeOf,
  myCities,
  myCity,
  myOpenCity,
  newCity,
  newMedia,
  rowOf,
  status,
  type City,
} from './records'

/** Simulates applying for a City, the review, and the payment that opens the City. */

const APPLICATION_LIMIT = 9
const OPENING_USDT = '100'

/**
 * Applications store just the codes. applicationOf looks the names up here, so a code without an
 * entry gets no name.
 */
const chains = [
  { chainCode: 'BSC', chainName: 'BNB Chain' },
  { chainCode: 'ETH', chainName: 'Ethereum' },
  { chainCode: 'TRON', chainName: 'TRON' },
]

const languages = [
  { symbol: 'en', language: 'English' },
  { symbol: 'zh', language: '繁體中文' },
  { symbol: 'es', language: 'Español' },
  { symbol: 'ms', language: 'Bahasa Melayu' },
]

/**
 * Ignores case and outer spaces in the name asked for. It searches all Cities, so a name in an
 * unsent draft already counts as registered.
 */
const cityByName = (world: World, name: string) =>
  cities(world).find(({ cityName }) => cityName.toLowerCase() === name.trim().toLowerCase())

function applicationOf(city: City): CityApplication {
  const { cityIntro, cityLanguageList, chainCodeList, itemType, contractAddress, dappUrl, email } = city
  // Picks the fields by name, so other data of the record, such as its followers, stays out of the
  // response.
  const form = { cityIntro, cityLanguageList, chainCodeList, itemType, contractAddress, dappUrl, email }
  return {
    ...rowOf(city),
    ...form,
    logo: city.logo,
    cityName: city.cityName,
    mediaList: city.media.map(({ id, mediaType, mediaUrl }) => ({ id, mediaType, mediaUrl })),
    chainNames: chains.filter(({ chainCode }) => chainCodeList.includes(chainCode)).map(({ chainName }) => chainName),
  }
}

/**
 * Shared by applications and by edits of an open City. It returns just the profile fields, so
 * assigning the result can't change the id or the status.
 */
function checkedProfile(world: World, { id, logo, cityName, cityIntro, cityLanguageList }: CityProfile) {
  // Spaces alone don't count as a name, but spaces do count towards the length, which is taken
  // before trimming: 16 characters pass and 17 are refused.
  if (!cityName?.trim() || cityName.length > 16) refuse(160004, 'The name must have 1 to 16 characters')
  if (!cityIntro?.trim()) refuse(160005, 'Please write an introduction')
  // A City may keep its own name. For City 7, a match with id 7 passes and a match with id 9 is
  // refused. Without a match, the City's own id is used, which passes.
  if ((cityByName(world, cityName)?.id ?? Number(id)) !== Number(id)) refuse(160006, 'The name has been registered')
  const entries = cityLanguageList.map(({ languageSymbol, cityName, cityIntro }) => ({
    languageSymbol,
    cityName,
    cityIntro,
  }))
  // An empty list passes, but an entry that is present needs all three texts.
  if (entries.some((entry) => Object.values(entry).some((text) => !text))) refuse(160007, 'A language is incomplete')
  return { logo, cityName, cityIntro, cityLanguageList: entries }
}

function save(world: World, form: CityApplication): City {
  const known = form.id ? myCity(world, form.id) : undefined
  // Locks the application while it is in review and after approval, so that what was reviewed
  // stays as it was.
  if (known && ![status.draft, status.rejected].includes(known.cityStatus)) {
    refuse(160008, 'This application can no longer be changed')
  }
  // The limit concerns new applications: with nine Cities a tenth is refused, but the existing
  // ones can still be saved.
  if (!known && myCities(world).length >= APPLICATION_LIMIT) refuse(160009, 'You can’t apply for more Cities')
  const profile = checkedProfile(world, form)
  const { chainCodeList, itemType, contractAddress, dappUrl, email, cityMediaList = [] } = form
  if (!chainCodeList.length || !cityTypes.includes(itemType) || !email) refuse(160007, 'The application is incomplete')

  // Comes after all the checks, so a refused form leaves no half-filled City in the list.
  const city = known ?? newCity(world)
  if (!known) cities(world).push(city)
  // The links are built anew on each save, so a form without a media list removes those saved
  // before.
  const media = cityMediaList.map(({ mediaType, mediaUrl }) => newMedia(world, mediaType, mediaUrl))
  // Assigned last, so a rejected application becomes a draft again and loses its old dates.
  // Committing then sets the review status on top.
  const unsent = { cityStatus: status.draft, commitAt: undefined, auditAt: undefined }
  return Object.assign(city, profile, { chainCodeList, itemType, contractAddress, dappUrl, email, media }, unsent)
}

function quoteFor(world: World, { cityName, logo, cityStatus, cityOpen }: City) {
  // Guards the payment as well as the quote, because confirmPayment calls this function first. An
  // open City can't be paid for twice.
  if (cityStatus !== status.approved || cityOpen) refuse(160010, 'This City can’t be opened')
  return {
    cityName,
    logo,
    usdtPrice: OPENING_USDT,
    brixPrice: inBrix(world, OPENING_USDT),
    discount: BRIX_PRICE_SHARE,
    exchangeRate: priceOf(world, 1),
    freeOpen: !myCities(world).some((city) => city.cityOpen),
  } satisfies CityOpenPrice
}

function review(world: World, cityStatus: number) {
  // Takes the last City in the list that is in review. save appends new Cities, so this is the one
  // created last, not necessarily the one committed last.
  const city =
    myCities(world).findLast((one) => one.cityStatus === status.inReview) ?? refuse(160001, 'No City is in review')
  Object.assign(city, { cityStatus, auditAt: Date.now() })
  return city.cityName
}

type CityRequest = { cityId: Id }

export default feature({
  endpoints: [
    endpoint('POST', '/chain/list', () => chains),
    endpoint('POST', '/city/language', () => languages),
    endpoint('POST', '/navigation/city/type', () => cityTypes.map((itemType) => ({ itemType, itemTitle: itemType }))),
    endpoint('GET', '/city/cityApplyLimit', () => APPLICATION_LIMIT),
    endpoint<{ cityName: string }>('POST', '/city/checkCityName', (world, { body }) =>
      Boolean(cityByName(world, body.cityName)),
    ),
    endpoint<PageQuery & { cityStatus?: number }>('POST', '/city/cityPage', (world, { body }) =>
      paged(
        myCities(world)
          .filter(({ cityStatus }) => cityStatus === (body.cityStatus ?? cityStatus))
          .map(rowOf),
        body,
      ),
    ),
    endpoint<CityRequest>('POST', '/city/getCity', (world, { body }) => applicationOf(myCity(world, body.cityId))),
    endpoint<CityApplication>('POST', '/city/save', (world, { body }) => applicationOf(save(world, body))),
    endpoint<CityApplication>('POST', '/city/commit', (world, { body }) =>
      applicationOf(Object.assign(save(world, body), { cityStatus: status.inReview, commitAt: Date.now() })),
    ),
    endpoint<CityRequest>('POST', '/city/cancelCommit', (world, { body }) => {
      const city = myCity(world, body.cityId)
      if (city.cityStatus !== status.inReview) refuse(160011, 'This application is not in review')
      // Back in draft, the application can be edited and committed again.
      Object.assign(city, { cityStatus: status.draft, commitAt: undefined })
    }),
    endpoint<CityRequest>('POST', '/city/openCity', (world, { body }) => quoteFor(world, myCity(world, body.cityId))),
    endpoint<OpeningPayment>('POST', '/city/confirmPayment', (world, { body }) => {
      const city = myCity(world, body.cityId)
      // Quotes again at the time of payment, so the amount sent by the client is compared with the
      // current price. `freeOpen` must be read before the City opens, because afterwards this City
      // itself would count as an open one.
      const { freeOpen, brixPrice, usdtPrice } = quoteFor(world, city)
      checkTerms(world, body, body.amount === brixPrice)
      const price = body.coinType === 1 ? brixPrice : usdtPrice
      pay(world, { orderType: 1, coinType: body.coinType, amount: freeOpen ? '0' : price })
      // Opens the City after the payment step, so a refusal in any step before leaves it closed
      // and without a code.
      Object.assign(city, { cityOpen: true, cityCode: codeOf(city.id) })
    }),
    endpoint<CityProfile>('POST', '/city/home/modifyCityInfo', (world, { body }) => {
      // Both arguments are evaluated before the assignment, so a refused profile changes nothing.
      Object.assign(myOpenCity(world, body.id), checkedProfile(world, body))
    }),
  ],

  operator: {
    'Approve the City': (world) => `${review(world, status.approved)} can be opened`,
    'Refuse the City': (world) => `${review(world, status.rejected)} was refused`,
  },
})
