import { resultOf, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { post } from '#shell/server'

export { remittance_rule, type RemittanceRule } from '#shell/requests'

/** A bank card that remittances can be paid to. */
export interface BankCardEntry {
  bankName: string
  /** The number on the card. */
  bankCardId: string
  transactBranch: string
  /** The URL of a photo, or ''. */
  cardImage: string
}

export type PayoutBankCard = Partial<BankCardEntry> & { id: Id }

/** An identity as the user enters it. */
export interface IdentityEntry {
  /** The country's Chinese name. */
  country: string
  legalName: string
  /** The names in the passport: family name and given name, joined by " , ". */
  documentName: string
  documentId: string
  /** The URL of the passport's photo. */
  documentImage: string
  bankCard: BankCardEntry
}

export const verifyStatus = { underReview: 0, verified: 1, rejected: 2 } as const

export type IdentityVerifyStatus = (typeof verifyStatus)[keyof typeof verifyStatus]

export type IdentityRecord = Partial<IdentityEntry> & {
  verifyStatus: IdentityVerifyStatus
  userAddress?: string
}

/** The user's identity and the accounts that remittances can be paid to. */
export interface RemittanceInfo {
  /** Missing until the user has entered an identity. */
  authenticationInfo?: IdentityRecord | null
  remittanceUserBankCards?: PayoutBankCard[] | null
  alipayAccount?: string | null
  reviewRecord?: { rejectReason?: string } | null
}

export interface CountryItem {
  countryCode: string
  countryNameEn: string
  countryNameZh: string
  id: string
  /** The URL of the flag. */
  image: string
}

/** An appeal against a remittance that has not arrived as it should, with the operator's answer. */
export interface AppealRecord {
  appealReason: Id
  description?: string
  /** A JSON array of picture URLs, like `feedbackImage`. */
  image?: string
  feedbackImage?: string
  feedbackResult?: string
  createAt?: Moment
  updateAt?: Moment
}

export interface RemittanceOrder {
  id: string
  /** 0 under review, 1 paid, 2 received, 3 appealed, 4 appeal answered, 5 refused, 6 refunded. */
  applyStatus: number
  /** In USDT. */
  withdrawAmount?: Amount
  /** CNY for one USDT. */
  exchangeRate?: Amount
  /** In CNY. */
  estimatedIntoAmount?: Amount
  /** 0 Alipay, 1 bank card. */
  accountType: number
  bankName?: string
  collectionAccount?: string
  createAt?: Moment
  updateAt?: Moment
  /** When the order counts as received even if the user hasn't confirmed it. */
  autoConfirmeTime?: Moment
  rejectReason?: string
  /** A JSON array of picture URLs. */
  proofImage?: string
  appealRecord?: AppealRecord | null
}

export interface Appeal {
  /** The id of the remittance order. */
  recordId: Id
  appealReason: string
  description: string
  image: string[]
}

const info = post<RemittanceInfo>('/remittance/info')
/** Resolves to an empty record if the answer has none: the user may not have entered anything yet. */
export const remittance_info = async (): Promise<RemittanceInfo> => (await resultOf(info({}))) ?? {}
export const remittance_authentication = post<unknown, IdentityEntry>('/remittance/authentication')
export const remittance_countryList = post<PageResult<CountryItem>, PageQuery>('/remittance/country/list')

export const remittance_bindAlipay = post<unknown, { account: string; image?: string }>('/remittance/bind/alipay')
export const remittance_unbindAlipay = post('/remittance/unbindAlipay')
export const remittance_addBankcard = post<unknown, BankCardEntry>('/remittance/addBankcard')
export const remittance_delBankCard = post<unknown, { id: Id }>('/remittance/delBankCard')

export const remittance_record = post<PageResult<RemittanceOrder>, PageQuery>('/remittance/record')
export const remittance_appeal = post<unknown, Appeal>('/remittance/appeal')
