import { contacts, personOf } from '#simulator/people'
import { coinPicture, picture } from '#simulator/pictures'

/** Data that is the same for all creators: the gifts on offer, the levels, and the users who send gifts. */

export const coinTypes = { giftEnvelope: -1, envelope: 0, brix: 1, usdt: 2 } as const

/** The price of an envelope in USDT. Gift envelopes have the same price as normal ones. */
export const ENVELOPE_PRICE = '0.1'

const gift = (giftName: string, giftNameEn: string, dollars: number, drawing: string) => ({
  giftName,
  giftNameEn,
  dollars,
  imageUrl: picture(drawing),
})

export const gifts = [
  gift(
    '玫瑰',
    'Rose',
    0.5,
    '<path d="M20 20v18m0-6c4-6 8-5 10-5-2 5-6 6-10 5" fill="#16a34a" stroke="#16a34a" stroke-width="2"/><path d="M9 6l6 3 5-6 5 6 6-3c2 12-4 18-11 18S7 18 9 6" fill="#e11d48"/><path d="M9 6c10 3 16 9 15 17C13 27 7 17 9 6" fill="#fb7185"/>',
  ),
  gift(
    '愛心',
    'Heart',
    1,
    '<path d="M20 36C-6 20 7-3 20 11 33-3 46 20 20 36" fill="#f43f5e"/><path d="M8 17c0-4 2-6 5-6" fill="none" stroke="#fecdd3" stroke-width="2" stroke-linecap="round"/>',
  ),
  gift(
    '鑽石',
    'Diamond',
    3,
    '<path d="M10 6h20l8 10-18 20L2 16z" fill="#0ea5e9"/><path d="M2 16h36L30 6H10z" fill="#7dd3fc"/><path d="m20 6 8 10-8 20-8-20z" fill="#e0f2fe" opacity=".7"/>',
  ),
  gift(
    '皇冠',
    'Crown',
    6.6,
    '<path d="M6 30 2 10l10 8 8-13 8 13 10-8-4 20z" fill="#fbbf24"/><path d="M6 30h28v5H6z" fill="#d97706"/><circle cx="20" cy="22" r="3" fill="#e11d48"/>',
  ),
  gift(
    '星際火箭',
    'Interstellar rocket',
    9.9,
    '<path d="m15 29 5 10 5-10" fill="#f97316"/><path d="m13 19-7 12h28l-7-12" fill="#8b5cf6"/><path d="M20 1c9 8 9 19 6 29H14C11 20 11 9 20 1" fill="#cbd5e1"/><circle cx="20" cy="15" r="4" fill="#0284c7"/>',
  ),
]

export const levels = [
  {
    level: 1,
    levelNameZh: '新星',
    levelNameEn: 'Newcomer',
    startRange: 0,
    endRange: 50,
    yaroGiftCommission: 0.5,
    brixGiftCommission: 0.55,
  },
  {
    level: 2,
    levelNameZh: '達人',
    levelNameEn: 'Talent',
    startRange: 50,
    endRange: 500,
    yaroGiftCommission: 0.6,
    brixGiftCommission: 0.655,
  },
  {
    level: 3,
    levelNameZh: '大咖',
    levelNameEn: 'Headliner',
    startRange: 500,
    endRange: 5000,
    yaroGiftCommission: 0.7,
    brixGiftCommission: 0.75,
  },
  {
    level: 4,
    levelNameZh: '傳奇',
    levelNameEn: 'Legend',
    startRange: 5000,
    yaroGiftCommission: 0.8,
    brixGiftCommission: 0.85,
  },
]

export const levelIcon = coinPicture('#b45309', '<path d="M10 28 8 14l7 5 5-9 5 9 7-5-2 14z"/>')

export const tippingIcon = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="44" height="20"><rect width="44" height="20" rx="10" fill="#6d28d9"/>' +
    '<path d="m11 4 2 4 4 .5-3 3 .8 4.500L11 14l-3.8 2L8 11.500l-3-3L9 8z" fill="#ffdb99"/></svg>',
)}`

/** Draws hills and a sun, for covers and pictures in texts. */
export const landscape = (hue: number) =>
  picture(
    `<rect width="40" height="40" fill="hsl(${hue} 80% 80%)"/><circle cx="28" cy="12" r="5" fill="#fff7d6"/>` +
      `<path d="m0 30 12-15 16 25H0z" fill="hsl(${hue} 45% 48%)"/><path d="m10 40 19-17 11 9v8z" fill="hsl(${hue} 50% 32%)"/>`,
  )

/** The users who send gifts: the contacts first, then strangers. */
export const fans = Array.from({ length: 34 }, (_, index) => contacts[index] ?? personOf(10200000 + index * 137))

export const agency = { mcnId: '301', mcnName: 'Starlight Media' }

/** Returns the entry at `index`. After the last entry, it starts over. */
export const inTurn = <Entry>(entries: readonly Entry[], index: number) => entries[index % entries.length]
