import type { Key } from '#shell/i18n'
import type { ArtName } from '../parts/drawings'

export interface FunctionEntry {
  icon: ArtName
  text: Key
  /** The path of a page, or one of "all", "exchange" and "guide", which `home.vue` handles itself. */
  nav: string
  /** Shows the time left in the ranking week, on its last day. */
  time?: boolean
  hot?: boolean
}

const pages: FunctionEntry[] = [
  { icon: 'capsule', text: '幸運扭蛋', nav: '/gacha' },
  { icon: 'boost', text: '我的捐贈', nav: '/my-donation' },
  { icon: 'trophy', text: '排行榜', nav: '/rank', time: true },
  { icon: 'luck', text: '幸運值', nav: '/lucky' },
  { icon: 'luckyEnvelope', text: '幸运信封', nav: '/exchange-lucky-yaro' },
  { icon: 'balls', text: '幸运3', nav: '/lucky3/home' },
  { icon: 'ticket', text: '我的獎券', nav: '/my-lottery' },
]

export const GRID: FunctionEntry[] = [...pages, { icon: 'tiles', text: '全部', nav: 'all' }]

export const PANEL: FunctionEntry[] = [
  ...pages,
  { icon: 'envelope', text: '信封抽獎Func', nav: '/envelope', hot: true },
  { icon: 'code', text: '兌換碼', nav: 'exchange' },
  { icon: 'book', text: '攻略', nav: 'guide' },
]
