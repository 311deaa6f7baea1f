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

/**
 * The uses of a token. Each is also the name of a field of the token, which is 1 if the token is offered for this use.
 */
export type EnvelopeKind =
  'redPack' | 'redPacketArticle' | 'redPacketGame' | 'redPacketGroup' | 'redPacketConference' | 'redPacketActivity'
