import type { CoinConfig } from '#common/server/records'

/** A token as the choosers show it. */
export interface Coin extends CoinConfig {
  url: string
  title: string
  value: number
}

export const formatCoin = (coin: CoinConfig): Coin => ({
  ...coin,
  url: coin.userBalanceInfoVo?.imgUrl ?? '',
  title: coin.symbolName,
  value: coin.coinType,
})

/** What tokens are offered for; a token's field of that name is 1. */
export type EnvelopeKind =
  'redPack' | 'redPacketArticle' | 'redPacketGame' | 'redPacketGroup' | 'redPacketConference' | 'redPacketActivity'
