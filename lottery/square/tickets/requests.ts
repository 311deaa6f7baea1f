import { alwaysList, type Amount, type Id, type Moment, type PageQuery, type PageResult } from '#common'
import { missingAsZero } from '#shell/missingAsZero'
import { results } from '#shell/server'
import type { ListQuery } from '#shell/useList'

export interface LotteryWin {
  id: Id
  lotteryPeriods?: Id
  lotteryTicket?: string
  lotteryDrawTicket?: string
  rewardLevel?: number
  /** A `LotteryPrizeRewardType`. */
  rewardType?: number
  amount?: Amount
  currency?: string
  /** A bonus on the amount: 0.1 means 10 %. */
  markupRatio?: Amount
  /** 1 not claimed yet, 2 claimed, otherwise expired. */
  receiveStatus?: number
  receiveTime?: Moment
  /** When the claim expires. */
  timeout?: Moment
  shareStatus?: boolean
  createAt?: Moment
}

export interface TicketVoucherDay {
  /** The number of vouchers that the user has. */
  coupons?: number
  /** How many vouchers can be used per day, and how many have been used today. */
  dailyExchangeCount?: number
  exchangeCouponCount?: number
  startTime?: Moment
  endTime?: Moment
  systemTime?: Moment
}

export interface TicketCode {
  lotteryTicket: string
  lotteryPeriods: Id
}

export interface RewardCount {
  receiveAmount?: Amount
  waitReceiveAmount?: Amount
}

export interface LotteryParticipateInfo {
  rewardAmount?: Amount
  participateNumber?: number
  winPrizeNumber?: number
  rewardCountMap?: Partial<Record<number, RewardCount>>
}

export interface TicketParticipation extends TicketCode {
  id: Id
  createAt: Moment
  /** The number of the user's tickets in this period. */
  count: number
  /** 1 if the ticket came from a task, otherwise from a voucher. */
  acquisitionType: number
  taskName?: string
}

export interface VoucherObtainRecord {
  id: Id
  obtainType: number
  obtainTypeDesc?: string
  createAt: Moment
  number: number
}

export interface VoucherUseRecord {
  id: Id
  createAt: Moment
  expendNumber: number
}

/** Claims one win or all wins of a period. Without any field, claims all wins. */
export interface PrizeClaim {
  rewardId?: Id
  lotteryPeriods?: Id
}

const { get, post, postBare } = results

export const ParticipateInfoAPI = postBare<LotteryParticipateInfo>('/lottery/participate/info')
export const ParticipateRecordAPI = post<PageResult<TicketParticipation>, PageQuery>('/lottery/participate/record')
export const WinRecordAPI = post<PageResult<LotteryWin>, ListQuery>('/lottery/win/record')
export const WinDetailAPI = postBare<LotteryWin>('/lottery/win/detail/')
export const ReceivePrizeAPI = alwaysList((claim: PrizeClaim = {}) =>
  post<LotteryWin[], PrizeClaim>('/lottery/receive/prize')(claim),
)

export const TodayExchangedCouponsAPI = missingAsZero(
  get<TicketVoucherDay>('/lottery/today/exchanged/coupons'),
  'coupons',
  'exchangeCouponCount',
)
export const CouponObtainPageAPI = post<PageResult<VoucherObtainRecord>, PageQuery>('/lottery/coupon/obtain/page')
export const CouponExchangePageAPI = post<PageResult<VoucherUseRecord>, PageQuery>('/lottery/coupon/exchange/page')
export const DonateCouponExchangeAPI = alwaysList((expendCount: string) =>
  post<TicketCode[], { expendCount: string }>('/lottery/donate/coupon/exchange')({ expendCount }),
)
