import type { CoinConfig } from '#common/server/records'

/** A token with the fields that the sheets for choosing one need. */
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

/** What a token can be used for. If a token is offered for a use, its field of that name is 1. */
export type EnvelopeKind =
  'redPack' | 'redPacketArticle' | 'redPacketGame' | 'redPacketGroup' | 'redPacketConference' | 'redPacketActivity'
