import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { get, post, postTo } from '#shell/server'

export interface MemberStatus {
  /** 1 = the user has a membership. */
  openStatus?: number
  /** The id of the plan that the user has. */
  memberId?: Id
  memberType?: number
  scale?: number
  endTime?: Moment
}

export interface MemberPlan {
  id: Id
  /** 1 = chat member, 2 = premium member. */
  memberType: number
  recommend?: boolean | number
}

export interface MemberScale {
  id: Id
  /** The maximum number of participants. */
  scale: number
}

export interface MemberPackage {
  id: Id
  memberId: Id
  memberScaleId: Id
  /** 1 = a month, 2 = a year. */
  memberPackageType: number
  coinType?: number
  payAmount?: Amount
  /** The price before the discount. */
  orinPrice?: Amount
  /** The fraction of the full price that is paid. */
  payDiscount?: Amount
  /** The price per month in US dollars. */
  price?: Amount
}

export interface MemberOrderRequest {
  memberType: number
  memberScaleId: Id
  memberPackageType: number
  payCoinType: number
}

/** What a package costs this user, and whether they can order it. */
export interface MemberPayInfo extends MemberOrderRequest {
  /** 2 = renewal, 3 = upgrade, 0 = a downgrade, which can't be ordered. */
  payBizType?: number
  payAmount?: Amount
  scale?: number
  expireAt?: Moment
}

export interface MemberOrder {
  id: Id
  memberType?: number
  /** 1 = bought, 2 = upgraded. */
  businessType?: number
  businessDay?: number
  coinType?: number
  payAmount?: Amount
  scale?: number
  createAt?: Moment
  expireAt?: Moment
}

export interface PackageQuery {
  memberType: number
  scaleId: Id
  coinType: number
}

export const MemberListApi = alwaysList(get<MemberPlan[]>('/conference/member/list'))
export const MemberUserInfoApi = get<MemberStatus>('/conference/member/user/info')
export const MemberScaleListApi = alwaysList(
  post<MemberScale[], { memberType: number }>('/conference/member/scale/list'),
)
export const MemberPackageListApi = alwaysList(
  post<MemberPackage[], PackageQuery>('/conference/member/scale/package/list'),
)
export const MemberPayInfoApi = post<MemberPayInfo, MemberOrderRequest & { memberId: Id }>(
  '/conference/member/order/pay/info',
)
export const CoinPriceApi = post<Amount, { coinId: 'BRIX' }>('/coin/price')
export const MemberOrderCreateApi = post<{ orderId?: Id }, MemberOrderRequest>('/conference/member/order/create')
export const MemberOrderPageApi = post<PageResult<MemberOrder>, PageQuery>('/conference/member/order/page')
export const MemberOrderDetailApi = postTo<MemberOrder>('/conference/member/order/detail/')
