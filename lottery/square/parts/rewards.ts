import { t } from '#shell/i18n'
import type { ArtName } from './drawings'

type Table<Value> = Partial<Record<number, Value>>

export const LotteryPrizeRewardType = { COIN: 1, EXCHANGE_TICKET: 2, LUCK_POINT: 3, ENVELOP: 4, LUCKY_ENVELOP: 5 }

const LEVELS = ['一等獎', '二等獎', '三等獎', '四等獎', '五等獎', '六等獎'] as const

export const levelName = (level?: number) => t(LEVELS[(level ?? 1) - 1] ?? LEVELS[0])

const prizeArts: Table<ArtName> = { 1: 'brix', 2: 'voucher', 3: 'luck', 4: 'envelope', 5: 'luckyEnvelope' }

/** The picture of a ticket lottery prize, by `LotteryPrizeRewardType`. */
export const prizeArt = (rewardType?: number) => prizeArts[rewardType ?? 1] ?? 'gift'

/** Pictures and names by code. The same code means different things in different tables. */
export function useGachaMap() {
  const gachaRewardIconMap: Table<ArtName> = {
    0: 'brix',
    1: 'usdt',
    2: 'envelope',
    3: 'capsule',
    4: 'voucher',
    100: 'crown',
    101: 'gift',
  }
  const names = {
    gachaRewardNameMap: { 0: 'BRIX', 1: 'USDT', 2: t('信封') },
    /** By `giftType` of a redeemed code. */
    ExchangeNameMap: { 1: t('奖券兑换券'), 2: t('幸運扭蛋'), 3: t('信封'), 4: t('专属信封') },
    /** By `LotteryPrizeRewardType`. */
    RewardNameMap: { 1: 'BRIX', 2: t('奖券兑换券'), 3: t('幸運值'), 4: t('信封'), 5: t('幸运信封') },
    /** Names of a raffle, by its number of draws. */
    DrawNameMap: { 1: t('單抽'), 10: t('10連抽'), 100: t('100連抽') },
    DrawPopNameMap: { 1: t('1x'), 10: t('10x'), 100: t('100x') },
    /** By `billType` of a change in lucky value. */
    BillNameMap: {
      1: t('獲得獎券'),
      2: t('兌換扭蛋次數'),
      3: t('奖券奖励'),
      4: t('分享中奖'),
      5: t('信封抽獎'),
      7: t('幸运3获得'),
    },
  }
  return { gachaRewardIconMap, ...(names as Record<keyof typeof names, Table<string>>) }
}
