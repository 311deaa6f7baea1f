import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { missingAsZero } from '#shell/missingAsZero'
import { post, postTo, results } from '#shell/server'

export interface RaffleConfig {
  /** The price of one draw, in envelopes. */
  useYaro?: Amount
  allRaffleCount?: Amount
}

/** The result of a raffle with 1, 10 or 100 draws. */
export interface RaffleDraw {
  id: Id
  userId?: Id
  userAddress?: string
  /** The lucky value won in all draws together. */
  amount?: Amount
  useValue?: Amount
  raffleCount?: number
  createAt?: Moment
  details?: { amount: Amount }[]
}

export const UserEnvelopeAPI = missingAsZero(
  results.post<{ residualEnvelope?: Amount }>('/user/envelope/balance'),
  'residualEnvelope',
)
export const DrawConfigAPI = post<RaffleConfig>('/lottery/envelope/raffle/raffle/config')
export const EnvelopeDrawAPI = (draws: number) => postTo<RaffleDraw>('/lottery/envelope/raffle/draw/')(draws, {})
export const DrawDetailAPI = (id: Id) => postTo<RaffleDraw>('/lottery/envelope/raffle/detail/')(id, {})
export const DrawPageAPI = post<PageResult<RaffleDraw>, PageQuery>('/lottery/envelope/raffle/page')
