import type { Amount, UserTsfInfo } from '#common/server/records'
import { alwaysList } from '#common/server/results'
import { post } from './server'

/** A token of the order book, with the user's balance. */
export interface ListingCoin {
  coinType: number
  coinSymbol: string
  /** The address of the token's contract. */
  coinToken: string
  logoUrl: string
  decimals: number
  balance: Amount
  tradeFee: Amount
  listingLimitAmount: Amount
}

export type ListingCoinSymbol = Pick<ListingCoin, 'coinType' | 'coinSymbol' | 'logoUrl'>

export const user_wallet_balance = post<UserTsfInfo>('/user/tsf/info')
export const getListingCoin = post<ListingCoin[]>('/listing/coin')
export const getListingCoinSymbol = alwaysList(post<ListingCoinSymbol[]>('/listing/coin/symbol'))
