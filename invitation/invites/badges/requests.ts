import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { get, post, postTo } from '#shell/server'

/** A badge that the user holds. The server calls badges "certs". */
export interface UserCert {
  id: Id
  certType: number
  certName?: string
  certNameEn?: string
  logo?: string
  /** A larger version of `logo`. */
  logoBg?: string
}

/** A badge, and whether the user has it. */
export interface CertConfig extends UserCert {
  /** 1 = for an achievement, 2 = awarded by the platform. */
  badgeType?: number
  obtainStatus?: boolean
  obtainDate?: Moment
  /** Whether holders of the badge are rewarded for inviting. */
  benefitsEnable?: boolean
  extra?: {
    showObtain?: boolean
    obtainDescriptionZh?: string
    obtainDescriptionEn?: string
    certDescriptionZh?: string
    certDescriptionEn?: string
  }
}

export interface CertInviteRow {
  id: Id
  portrait?: string
  displayName?: string
  gralLevel?: number
  inviteeUserAddress?: string
  /** The number of envelopes that the invitee got. */
  benefitsAmount?: Amount
  createAt?: Moment
  /**
   * What happened to the user's own reward: 1 = it was issued again, 2 = there was none, because the daily limit was
   * reached.
   */
  selfBenefitsType?: number | null
  selfBenefitsAmount?: Amount | null
}

export interface CertBenefitsStats {
  inviterBenefitsAmount?: Amount
  inviteUserCount?: number
  benefitsAmounts?: Amount
}

/** The types of the two badges whose holders are rewarded for inviting. */
export const UNIVERSITY = 8
export const LEADER = 6

export const CertCountApi = get<number>('/user/cert/count')
export const CurrentCertApi = get<UserCert>('/user/cert/current/using')
export const UserCertsConfigApi = alwaysList(post<CertConfig[]>('/cert/config/user/certs'))
export const UserCertListApi = alwaysList(post<UserCert[]>('/user/cert/list'))
export const ChangeCertApi = postTo<unknown>('/user/change/cert/')
export const CancelCertApi = postTo<unknown>('/user/cancel/cert/')
export const CertConfigApi = postTo<CertConfig>('/cert/config/cert/')
export const CertInvitePageApi = post<PageResult<CertInviteRow>, PageQuery>('/user/cert/invite/page')
export const CertBenefitsApi = get<CertBenefitsStats>('/user/cert/benefits/statistics')
