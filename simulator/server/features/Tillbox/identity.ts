/*
 * Keeps the user's identity, bank cards and Alipay account in one record per world, and the terms
 * of remittances in another. Entering an identity puts it under review, and an operator action
 * then approves or refuses it. Binding an account requires that an identity was entered, but not
 * that it is verified. The list of countries is the same for every world and is built anew for
 * each request, because its pictures need the base address of the request.
 */
import type { Id, PageQuery, PageResult } from '#common/server/records'
import type {
  BankCardEntry,
  CountryItem,
  IdentityEntry,
  IdentityRecord,
  PayoutBankCard,
  RemittanceInfo,
  RemittanceRule,
} from '#Tillbox/assets/identity/requests'
import { customerService } from '#simulator/people'
import { endpoint, feature, paged, refuse } from '#simulator/server/endpoint'
import { nextId, slice, type World } from '#simulator/server/world'

/** Simulates the review of the user's identity, and the accounts that can receive remittances. */

const status = { underReview: 0, verified: 1, rejected: 2 } as const

/** The terms of remittances. `todayWithdraw` is the amount that the user has sent today. */
export const remittanceRule = slice('remittance rule', (): RemittanceRule => ({
  userId: customerService.uid,
  feeRate: '0.01',
  exchangeRate: '7.1264',
  limit: '10',
  dailyLimit: '1500',
  todayWithdraw: '0',
  alipayArrivalTime: 10,
  bankcardArrivalTime: 30,
}))

/**
 * The list of cards is there even for a new user, so the functions below can search and change it
 * without a check.
 */
interface Identity extends RemittanceInfo {
  remittanceUserBankCards: PayoutBankCard[]
}

/**
 * The id is a string, which is why `delBankCard` converts the requested id before it compares.
 */
const newCard = (world: World, card: BankCardEntry): PayoutBankCard => ({
  id: String(nextId(world, 'bank card')),
  ...card,
})

export const remittanceInfo = slice('identity', (world): Identity => {
  const { isNew, nickname, portrait, address } = world.user
  // Without `authenticationInfo`, `identityOf` refuses until the user has entered an identity.
  if (isNew) return { remittanceUserBankCards: [] }
  // Only the first space of the nickname is replaced: 'First Last' becomes 'First , Last' on the
  // document and 'first.last' in the Alipay account.
  return {
    authenticationInfo: {
      country: '中华人民共和国',
      legalName: nickname,
      documentName: nickname.replace(' ', ' , '),
      documentId: 'EK4820157',
      documentImage: portrait,
      verifyStatus: status.verified,
      userAddress: address,
    },
    remittanceUserBankCards: [
      newCard(world, {
        bankName: '中国工商银行',
        bankCardId: '6222021402018836475',
        transactBranch: '厦门思明支行',
        cardImage: '',
      }),
      newCard(world, {
        bankName: '招商银行',
        bankCardId: '6214830159274406',
        transactBranch: '上海徐家汇支行',
        cardImage: '',
      }),
    ],
    alipayAccount: `${nickname.toLowerCase().replace(' ', '.')}@mail.example`,
  }
})

function identityOf(world: World): IdentityRecord {
  return remittanceInfo(world).authenticationInfo ?? refuse(100301, 'Please enter your identity first')
}

/**
 * Takes 13 to 19 digits without spaces. Both checks come before the change, so a refused card
 * leaves the list as it was.
 */
function bindCard(world: World, card: BankCardEntry) {
  const { remittanceUserBankCards: cards } = remittanceInfo(world)
  if (!/^\d{13,19}$/.test(card.bankCardId)) refuse(100302, 'There is no such bank card')
  if (cards.some(({ bankCardId }) => bankCardId === card.bankCardId)) refuse(100303, 'This card is bound already')
  cards.push(newCard(world, card))
}

/** Replaces the user's identity and starts a new review. Also adds the bank card that was entered with it. */
function enterIdentity(world: World, { bankCard, ...entry }: IdentityEntry) {
  // An empty value in any field refuses the entry. `bankCard` was taken out before, so it may stay
  // empty.
  if (!Object.values(entry).every(Boolean)) refuse(100304, 'Your identity is incomplete')
  const info = remittanceInfo(world)
  // A card that is bound already is skipped here, while `bindCard` would refuse it. So the user
  // can enter the identity again with the same card after a rejection.
  const isNewCard =
    bankCard.bankCardId && !info.remittanceUserBankCards.some(({ bankCardId }) => bankCardId === bankCard.bankCardId)
  // Comes before the identity is replaced, so an invalid card number leaves the old identity and
  // its review untouched.
  if (isNewCard) bindCard(world, bankCard)
  info.authenticationInfo = { ...entry, verifyStatus: status.underReview, userAddress: world.user.address }
  // Drops the result of the previous review, including its reason for a rejection.
  info.reviewRecord = null
}

/**
 * Refuses if there is no identity, before it writes a review record. An approval leaves
 * `rejectReason` undefined.
 */
function review(world: World, verifyStatus: IdentityRecord['verifyStatus'], rejectReason?: string) {
  identityOf(world).verifyStatus = verifyStatus
  remittanceInfo(world).reviewRecord = { rejectReason }
}

/** ISO codes of countries and regions. */
const codes =
  `AD AE AF AG AL AM AO AR AT AU AZ BA BB BD BE BF BG BH BI BJ BN BO BR BS BT BW BY BZ CA CD CF CG CH CI CL CM
CN CO CR CU CV CY CZ DE DJ DK DM DO DZ EC EE EG ER ES ET FI FJ FM FR GA GB GD GE GH GM GN GQ GR GT GW GY HK HN HR HT HU
ID IE IL IN IQ IR IS IT JM JO JP KE KG KH KI KM KN KP KR KW KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MG MH MK ML
MM MN MO MR MT MU MV MW MX MY MZ NA NE NG NI NL NO NP NR NZ OM PA PE PG PH PK PL PS PT PW PY QA RO RS RU RW SA SB SC SD
SE SG SI SK SL SM SN SO SR SS ST SV SY SZ TD TG TH TJ TL TM TN TO TR TT TV TW TZ UA UG US UY UZ VA VC VE VN VU WS YE ZA
ZM ZW`.split(/\s+/)

const english = new Intl.DisplayNames('en', { type: 'region' })
const chinese = new Intl.DisplayNames('zh', { type: 'region' })

/** The path of a flag's picture. Its file is named after the two characters that make up the flag's emoji. */
const flagPath = (code: string) =>
  `/node_modules/@twemoji/svg/${[...code].map((letter) => (letter.charCodeAt(0) + 0x1f1a5).toString(16)).join('-')}.svg`

/**
 * The ids are given before the list is sorted by English name, so they follow the order of
 * `codes`: AD gets '101', AE '102'. A code inserted in the middle would shift the ids after it.
 * China's '87' lies below this range and can't clash. Its flag is `1f1e8-1f1f3.svg`, from 0x43 and
 * 0x4e plus 0x1f1a5.
 */
const countries = (base: string): CountryItem[] =>
  codes
    .map((code, index) => ({
      countryCode: code.toLowerCase(),
      countryNameEn: english.of(code) ?? code,
      countryNameZh: code === 'CN' ? '中华人民共和国' : (chinese.of(code) ?? code),
      id: code === 'CN' ? '87' : String(101 + index),
      image: new URL(flagPath(code), base).href,
    }))
    .sort((a, b) => a.countryNameEn.localeCompare(b.countryNameEn))

export default feature({
  endpoints: [
    endpoint<unknown, RemittanceRule>('POST', '/remittance/rule', remittanceRule),
    endpoint<unknown, RemittanceInfo>('POST', '/remittance/info', remittanceInfo),
    endpoint<IdentityEntry>('POST', '/remittance/authentication', (world, { body }) => enterIdentity(world, body)),
    endpoint<PageQuery, PageResult<CountryItem>>('POST', '/remittance/country/list', (_world, { body, base }) =>
      paged(countries(base), body),
    ),

    endpoint<{ account: string }>('POST', '/remittance/bind/alipay', (world, { body }) => {
      // Called only for its refusal if no identity was entered. The result isn't needed.
      identityOf(world)
      remittanceInfo(world).alipayAccount = body.account
    }),
    endpoint('POST', '/remittance/unbindAlipay', (world) => void (remittanceInfo(world).alipayAccount = '')),
    endpoint<BankCardEntry>('POST', '/remittance/addBankcard', (world, { body }) => {
      identityOf(world)
      bindCard(world, body)
    }),
    endpoint<{ id: Id }>('POST', '/remittance/delBankCard', (world, { body }) => {
      const { remittanceUserBankCards: cards } = remittanceInfo(world)
      const place = cards.findIndex(({ id }) => id === String(body.id))
      // Must stop here, because `splice` with -1 would remove the last card.
      if (place < 0) refuse(100404, 'There is no such bank card')
      cards.splice(place, 1)
    }),
  ],

  operator: {
    'Approve the identity': (world) => review(world, status.verified),
    'Refuse the identity': (world) => review(world, status.rejected, 'The photo of the passport is blurred'),
  },

  // Starts the count for `dailyLimit` again. `void` keeps the assigned value from being returned.
  daily: (world) => void (remittanceRule(world).todayWithdraw = '0'),
})
