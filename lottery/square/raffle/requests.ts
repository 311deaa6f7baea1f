import type { Amount, Id, Moment, PageQuery, PageResult } from '#common'
import { held } from '#shell/held'
import { post, postTo, results } from '#shell/server'

export interface RaffleConfig {
  /** Envelopes that one draw takes. */
  useYaro?: Amount
  allRaffleCount?: Amount
}

/** One raffle of 1, 10 or 100 draws. */
export interface RaffleDraw {
  id: Id
  userId?: Id
  userAddress?: string
  /** Lucky value, of all its draws. */
  amount?: Amount
  useValue?: Amount
  raffleCount?: number
  createAt?: Moment
  details?: { amount: Amount }[]
}

export const UserEnvelopeAPI = held(
  results.post<{ residualEnvelope?: Amount }>('/user/envelope/balance'),
  'residualEnvelope',
)
export const DrawConfigAPI = post<RaffleConfig>('/lottery/envelope/raffle/raffle/config')
export const EnvelopeDrawAPI = (draws: number) => postTo<RaffleDraw>('/lottery/envelope/raffle/draw/')(draws, {})
export const DrawDetailAPI = (id: Id) => postTo<RaffleDraw>('/lottery/envelope/raffle/detail/')(id, {})
export const DrawPageAPI = post<PageResult<RaffleDraw>, PageQuery>('/lottery/envelope/raffle/page')
