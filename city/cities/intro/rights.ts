import { Coins, Crown, Link2, MessagesSquare } from '@lucide/vue'
import type { Component } from 'vue'
import type { Key } from '#shell/i18n'
import { navTo } from '#shell/navigation'
import type { CityEquity } from '#shell/requests'
import type { SlotType } from '../slots/requests'

/** One of the quotas of a City, such as its number of group chats. */
export interface Right {
  quota: keyof CityEquity
  used: keyof CityEquity
  /** `tile` is the name on the City's page, `title` the name on the page of the City's rights. */
  tile: Key
  title: Key
  usedLabel: Key
  note: Key
  /** The page on which the City's groups, links or tokens are managed. */
  path: string
  query?: { id: number }
  /** The type of slots that can be bought to raise this quota, if any. */
  slots?: SlotType
  icon: Component
  hue: number
}

const ofGroups = { usedLabel: '已关联', note: 'equity.CITYKGL', path: '/groupChat' } as const

export const rights: Right[] = [
  {
    ...ofGroups,
    quota: 'superCityGroupCount',
    used: 'superGroupRelationCount',
    tile: 'chat.cjql',
    title: 'equity.CJQL',
    query: { id: 0 },
    slots: 'super',
    icon: Crown,
    hue: 262,
  },
  {
    ...ofGroups,
    quota: 'normalCityGroupCount',
    used: 'normalGroupRelationCount',
    tile: 'chat.ptql',
    title: 'equity.PTQL',
    query: { id: 1 },
    slots: 'normal',
    icon: MessagesSquare,
    hue: 205,
  },
  {
    quota: 'cityMediaCount',
    used: 'cityMediaShowCount',
    tile: 'cityDetail.zyzs',
    title: 'equity.ZYZS',
    usedLabel: '已展示',
    note: 'City首页可展示的社交媒体资源链接数量上限',
    path: '/media',
    icon: Link2,
    hue: 165,
  },
  {
    quota: 'cityCoinRelationCount',
    used: 'alreadyCityCoinRelationCount',
    tile: '关联代币',
    title: '关联代币',
    usedLabel: '已关联',
    note: 'City可关联的代币数量上限',
    path: '/currency',
    icon: Coins,
    hue: 28,
  },
]

export const manage = ({ path, query }: Right) => navTo(path, query)
