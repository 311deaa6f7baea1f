/*
 * Runs tokens through application, review and linking to Cities. An application starts in review
 * and holds back one of the City's token slots; the operator actions then approve it, which also
 * creates the link, or refuse it. Tokens and links are separate lists in one slice, joined by
 * tokenId, so a token can be linked to Cities other than the one that applied for it. Lookups by
 * contract address are tied to a status, which decides whether a request sees pending or approved
 * tokens.
 */
import type {
  CityCoinLink,
  CoinApplication,
  CoinChain,
  CoinSubmission,
  CreatedCityRow,
} from '#city/cities/token/requests'
import type { Id } from '#common/server/records'
import { addressOf } from '#simulator/invented'
import { verifiedBadge } from '#simulator/people'
import { coinPicture, letterMark } from '#simulator/pictures'
import { chains, coinOf, coins } from '#simulator/server/coins'
import { endpoint, feature, refuse } from '#simulator/server/endpoint'
import { daysAgo } from '#simulator/server/time'
import { freshContracts } from '#simulator/server/walletServer'
import { nextId, slice, type World } from '#simulator/server/world'
import { cities, cityOf, isListed, myCities, myOpenCity, type City } from './records'

/** Simulates the tokens of Cities: applications, their review, and the links between tokens and Cities. */

const state = { inReview: 1, approved: 2, denied: 3 }
const MAX_INTRO_LENGTH = 300

interface Token extends CoinSubmission, Pick<CoinApplication, 'remark' | 'auditAt' | 'coinType'> {
  id: number
  /**
   * One of the values in state. Denied tokens stay in the list but block nothing.
   */
  applyStatus: number
  createAt: number
  /** The platform has disabled the token after its approval. */
  isDisabled?: boolean
}

/**
 * Ties a token to a City. It takes up one of the City's coins quota whether it is enabled or not.
 */
interface Link {
  id: number
  cityId: number
  tokenId: number
  /**
   * The choice of the City's owner, separate from isDisabled on the token, which holds for every
   * City.
   */
  enabled: boolean
}

/** The picture of a chain is that of its native coin. */
const coinChains: CoinChain[] = chains.map((chain, index) => {
  // Pairs the chains with coin types from 3 upwards by position, so chains has to keep the order
  // of those coins.
  const { coinSymbolUrl, symbolName } = coinOf(3 + index)
  return { ...chain, chainLogoUrl: coinSymbolUrl, chainBaseLogoUrl: coinSymbolUrl, chainCode: symbolName }
})

const tokens = slice('city tokens', (world) => {
  // Fills in a complete approved token, which more can override field by field, also with
  // undefined.
  const token = (symbol: string, currency: string, cityId: number, days: number, more: Partial<Token> = {}): Token => ({
    id: nextId(world, 'city token'),
    ...{ cityId, symbol, currency, chainId: 56, deliver: 18, circulation: 1 },
    tokenAddress: addressOf(`${symbol} token`),
    logo: coinPicture('#0e7490', letterMark(symbol)),
    issuanceVolume: '1000000000',
    circulatingSupply: '245000000',
    webLink: `https://${symbol.toLowerCase()}.token.example/about`,
    information: `${currency} is what our members tip each other with, and what fills the envelopes in our group chats.`,
    applyStatus: state.approved,
    createAt: daysAgo(days, '14:20'),
    auditAt: daysAgo(days - 1, '10:05'),
    ...more,
  })
  // For tokens that are also coins of the simulator: name, symbol and picture come from the coin,
  // while the address is still derived from the symbol.
  const ofWallet = (coinType: number, cityId: number, days: number, more: Partial<Token> = {}) => {
    const { symbolName, currency, coinSymbolUrl } = coinOf(coinType)
    return token(symbolName, currency, cityId, days, { coinType, logo: coinSymbolUrl, ...more })
  }
  // Position 20 lies behind the user's own Cities, which take up at most the first seven places,
  // so this City belongs to a contact for new and other users alike.
  const anothers = cities(world)[20].id
  // The links below name tokens by id, counting from 1001. 1004 is the disabled token and 1005 is
  // CORAL, so inserting or moving an entry would link different tokens.
  const applications = [
    ofWallet(7, 1001, 90),
    token('KITE', 'Kite Coin', 1007, 2, {
      applyStatus: state.inReview,
      auditAt: undefined,
      circulation: 0,
      webLink: '',
    }),
    token('MOON', 'Moon Shot', 1001, 40, {
      applyStatus: state.denied,
      remark: 'The token has no liquidity on any market.',
    }),
    ofWallet(18, anothers, 110, { isDisabled: true }),
    token('CORAL', 'Coral Credit', anothers, 50),
  ]
  const link = (cityId: number, tokenId: number, enabled: boolean): Link => ({
    id: nextId(world, 'token link'),
    cityId,
    tokenId,
    enabled,
  })
  // City 1001 is linked to a token that another City applied for, and that link is off because the
  // token is disabled.
  return { applications, links: [link(1001, 1001, true), link(1001, 1004, false), link(anothers, 1005, true)] }
})

/**
 * Returns a new array that holds the stored links themselves, so changes to a link persist but
 * changes to the array don't.
 */
export const linksOf = (world: World, city: City) => tokens(world).links.filter(({ cityId }) => cityId === city.id)

/**
 * Ignores pending applications. apply takes them into account on its own.
 */
const freeLinks = (world: World, city: City) => city.quota.coins - linksOf(world, city).length

const tokenOf = (world: World, id: Id) =>
  tokens(world).applications.find((token) => token.id === Number(id)) ?? refuse(160050, 'There is no such token')

const linkOf = (world: World, id: Id) =>
  tokens(world).links.find((link) => link.id === Number(id)) ?? refuse(160050, 'There is no such token')

/**
 * Addresses are compared without regard to case, because the same contract can be written with
 * mixed or lower case letters.
 */
const byAddress = (world: World, address: string, applyStatus: number) =>
  tokens(world).applications.find(
    (token) => token.applyStatus === applyStatus && token.tokenAddress.toLowerCase() === address.toLowerCase(),
  )

/**
 * The cityId of a submitted form may be a string, hence the conversion.
 */
const inReviewFor = (world: World, city: City) =>
  tokens(world).applications.filter((token) => token.applyStatus === state.inReview && Number(token.cityId) === city.id)

/**
 * Joins the token with its City and chain. A chainId that isn't on the list leaves the chain
 * fields undefined, whereas a missing City is refused by cityOf.
 */
function detailOf(world: World, token: Token): CoinApplication {
  const { cityName, logo: cityLogo, userId } = cityOf(world, token.cityId)
  const chain = coinChains.find(({ chainId }) => chainId === token.chainId)
  return {
    ...token,
    cityName,
    cityLogo,
    chainName: chain?.chainName,
    chainLogo: chain?.chainLogoUrl,
    userAddress: addressOf(userId),
  }
}

/**
 * Used for manual linking and for approval, so both obey the same two rules: no token twice in a
 * City, and no more links than the quota. Both are checked before anything is stored.
 */
function addLink(world: World, city: City, token: Token) {
  if (linksOf(world, city).some(({ tokenId }) => tokenId === token.id)) refuse(160051, 'The token is linked already')
  if (freeLinks(world, city) < 1) refuse(160052, 'The City can’t link more tokens')
  tokens(world).links.push({ id: nextId(world, 'token link'), cityId: city.id, tokenId: token.id, enabled: true })
}

function apply(world: World, form: CoinSubmission) {
  const city = myOpenCity(world, form.cityId)
  const { logo, currency, symbol, information, deliver, tokenAddress } = form
  // Only undefined, null and the empty string count as missing. A plain check for falsy values
  // would also turn down a deliver of 0.
  if ([logo, currency, symbol, information, deliver].some((value) => (value ?? '') === '')) {
    refuse(160053, 'The application is incomplete')
  }
  // BigInt keeps large supplies exact where ordinary numbers would round them. Equal values pass,
  // as all issued tokens may circulate.
  if (BigInt(form.circulatingSupply) > BigInt(form.issuanceVolume))
    refuse(160054, 'More tokens circulate than were issued')
  // Denied applications aren't looked at, so a contract can be submitted again after a refusal.
  if (byAddress(world, tokenAddress, state.inReview) || byAddress(world, tokenAddress, state.approved)) {
    refuse(160055, 'There is an application for this contract already')
  }
  // Pending applications count as used, since approval will need a link for each. With a quota of
  // 2, no links and one token in review, 2 <= 1 is false and another may follow. With two in
  // review, 2 <= 2 refuses it.
  if (freeLinks(world, city) <= inReviewFor(world, city).length) refuse(160052, 'The City can’t link more tokens')
  const id = nextId(world, 'city token')
  // The form is spread first, so that it can't set its own id, status or creation time.
  tokens(world).applications.push({ ...form, id, applyStatus: state.inReview, createAt: Date.now() })
  return id
}

/**
 * New applications are appended, so the last match is the newest.
 */
const newestInReview = (world: World) =>
  tokens(world).applications.findLast(({ applyStatus }) => applyStatus === state.inReview) ??
  refuse(160050, 'No token is in review')

/**
 * The list of the user's Cities leaves out those that aren't listed. Without an id in the request,
 * each City is compared with its own id and therefore passes.
 */
export default feature({
  endpoints: [
    endpoint<{ id?: Id }, CreatedCityRow[]>('POST', '/city/myCreateCity', (world, { body }) =>
      myCities(world)
        .filter((city) => isListed(city) && city.id === Number(body.id ?? city.id))
        .map((city) => ({
          ...{ id: city.id, cityName: city.cityName, cityCode: city.cityCode, logo: city.logo },
          certLogo: city.followers.length > 50 ? verifiedBadge : '',
          relationCount: linksOf(world, city).length,
          remindCount: freeLinks(world, city),
        })),
    ),
    endpoint('GET', '/city/coin/chains', () => coinChains),
    endpoint('GET', '/city/coin/apply/intro/length', () => MAX_INTRO_LENGTH),
    endpoint<unknown, CoinApplication>('POST', '/city/coin/check/:id', (world, { id }) => {
      // Popular coins are looked up before the tokens of Cities and win if both have the address.
      // Only the requested address is lowered here, so the coin list has to hold lower case ones.
      const popular = coins.find(
        ({ coinBelong, tokenAddress }) => coinBelong === 1 && tokenAddress === id.toLowerCase(),
      )
      if (popular)
        return {
          tokenAddress: popular.tokenAddress,
          symbol: popular.symbolName,
          logo: popular.coinSymbolUrl,
          coinBelong: 1,
        }
      // The answer is an empty object, not a refusal, if no approved token has this address.
      // coinBelong tells the two sources apart: 1 for popular coins, 2 for tokens of Cities.
      const token = byAddress(world, id, state.approved)
      return token ? { ...detailOf(world, token), coinBelong: 2 } : {}
    }),
    endpoint('GET', '/city/coin/apply/detail/by/:id', (world, { id }) => {
      const token = byAddress(world, id, state.inReview)
      return token ? detailOf(world, token) : {}
    }),
    endpoint<{ id: Id }>(
      'POST',
      '/city/coin/apply/check',
      (world, { body }) => inReviewFor(world, myOpenCity(world, body.id)).length > 0,
    ),
    endpoint<CoinSubmission>('POST', '/city/coin/apply', (world, { body }) => apply(world, body)),
    endpoint('GET', '/city/coin/apply/detail/:id', (world, { id }) => detailOf(world, tokenOf(world, id))),
    endpoint('GET', '/city/coin/detail/:id', (world, { id }) =>
      detailOf(world, tokenOf(world, linkOf(world, id).tokenId)),
    ),
    endpoint<unknown, CityCoinLink[]>('GET', '/city/coin/relation/:id', (world, { id }) =>
      linksOf(world, cityOf(world, id)).map(({ id, tokenId, enabled }) => {
        // citySupport reflects the token's own state, so a link can be enabled and still lack
        // support.
        const { logo, symbol, currency, isDisabled } = tokenOf(world, tokenId)
        return { id, logo, symbol, currency, enabled, citySupport: !isDisabled }
      }),
    ),
    endpoint<{ token: string; cityId: Id }>('POST', '/city/coin/relation/add', (world, { body }) => {
      const token = byAddress(world, body.token, state.approved)
      if (!token || token.isDisabled) refuse(160056, 'This token can’t be linked')
      // The City is the one in the request, not the one that applied for the token. Its owner
      // needs no part in the application.
      addLink(world, myOpenCity(world, body.cityId), token)
    }),
    endpoint('POST', '/city/coin/relation/enable/:id', (world, { id }) => {
      const link = linkOf(world, id)
      // The request names only the link, so ownership is checked through the link's City. The
      // returned City isn't needed.
      myOpenCity(world, link.cityId)
      if (tokenOf(world, link.tokenId).isDisabled) refuse(160057, 'This token is disabled')
      link.enabled = !link.enabled
    }),
  ],

  operator: {
    'Approve the token': (world) => {
      const token = newestInReview(world)
      const city = cityOf(world, token.cityId)
      // This comes before the status changes. If the City has no free link left, the refusal
      // leaves the token in review.
      addLink(world, city, token)
      Object.assign(token, { applyStatus: state.approved, auditAt: Date.now() })
      return `${token.symbol} is linked to ${city.cityName}`
    },
    'Refuse the token': (world) => {
      const token = newestInReview(world)
      // Creates no link. Once denied, the token no longer counts in inReviewFor, so its place
      // becomes free for another application.
      Object.assign(token, {
        applyStatus: state.denied,
        auditAt: Date.now(),
        remark: 'The supply could not be verified.',
      })
      return `${token.symbol} was refused`
    },
    'Name contract addresses': () =>
      [
        `Known on BNB Chain, free to apply for: ${Object.keys(freshContracts).join(' and ')}`,
        `Listed, can be linked: ${addressOf('CORAL token')}`,
        `Pending: ${addressOf('KITE token')}`,
        `Popular: ${coinOf(2).tokenAddress}`,
      ].join('\n'),
  },
})
