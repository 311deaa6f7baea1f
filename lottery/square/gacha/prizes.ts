import { decimal } from '#common'
import { host } from '#shell/host'
import { language } from '#shell/i18n'
import { pick } from '../parts/format'
import { useGachaMap } from '../parts/rewards'
import type { GachaBalance, GachaPrize, GachaReward } from './requests'

export function artOf({ superReward, extType, rewardType }: GachaPrize) {
  const kind = superReward === 1 ? 100 : extType === 1 ? 101 : (rewardType ?? 0)
  return useGachaMap().gachaRewardIconMap[kind] ?? 'gift'
}

export const nameOf = ({ name, nameEn }: GachaPrize) => (language() === 'zh' ? name : nameEn)

export const kindName = (prize?: GachaPrize) => useGachaMap().gachaRewardNameMap[prize?.rewardType ?? 0] ?? ''

/** How many draws the user's lucky value can buy. 0 if the price is unknown. */
export function drawsToBuy(balance?: GachaBalance): number {
  const price = decimal(balance?.needCount)
  return price.gt(0) ? Math.max(0, decimal(balance?.residual).idiv(price).toNumber()) : 0
}

/** Opens the host's share screen. Resolves to whether the user has shared the prize. */
export const sharePrize = (win: GachaReward) =>
  host.ask(
    'gachaShare',
    pick(win, [
      'id',
      'userId',
      'amount',
      'rewardSuffix',
      'rewardType',
      'rewardImage',
      'superReward',
      'extType',
      'worthDesc',
      'name',
      'nameEn',
      'shareStatus',
    ]),
  )
