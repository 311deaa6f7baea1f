/** Small pictures on a 48 × 48 grid. Each is a list of layers with a colour and an SVG path, from back to front. */

type Layer = [fill: string, shape: string]

/**
 * The last two hex digits are the opacity: 0x70 is 112 of 255, about 44%, so the colour beneath
 * shines through.
 */
const LIGHT = '#ffffff70'
const GOLD = '#ffc933'
const OLD_GOLD = '#e8960c'

/**
 * Starts at the leftmost point and draws two half circles, since a single arc that ends where it
 * starts draws nothing. `disc(24, 26, 20)` starts at 4 26, goes 40 to the right and then 40 back.
 */
const disc = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`

/**
 * Goes clockwise from the end of the top left corner. `r` may be at most half of the shorter side,
 * or the straight parts become negative. At exactly half they vanish: `box(26, 6, 16, 16, 8)` has
 * sides of 0 and is a circle.
 */
function box(x: number, y: number, width: number, height: number, r = 4) {
  // The signs give the direction of travel: (1, 1) turns from the top edge into the right one, and
  // (1, -1) leads back to the start.
  const corner = (right: number, down: number) => `a${r} ${r} 0 0 1 ${right * r} ${down * r}`
  const [across, down] = [width - 2 * r, height - 2 * r]
  return `M${x + r} ${y}h${across}${corner(1, 1)}v${down}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-down}${corner(1, -1)}`
}

/**
 * Ten points, 36° apart, alternate between the full radius and half of it. Angle 0 is the top, and
 * the cosine is subtracted because y grows downwards in SVG. `star(24, 18, 11)` starts at 24.0 7.0
 * and goes on to 27.2 13.6.
 */
const star = (x: number, y: number, r: number) =>
  `M${Array.from({ length: 10 }, (_, point) => {
    const [reach, angle] = [point % 2 ? r * 0.5 : r, (point * Math.PI) / 5]
    return `${(x + reach * Math.sin(angle)).toFixed(1)} ${(y - reach * Math.cos(angle)).toFixed(1)}`
  }).join(' ')}Z`

/**
 * The shade is the same disc 3 units lower, so only its bottom edge stays visible and looks like
 * thickness.
 */
const coin = (shade: string, body: string, mark: string): Layer[] => [
  [shade, disc(24, 26, 20)],
  [body, disc(24, 23, 20)],
  ['#ffffff30', disc(24, 23, 16)],
  [LIGHT, 'M8 17A17 17 0 0 1 26 6 26 26 0 0 0 8 17'],
  ['#fff', mark],
]

/**
 * The shaded fold comes before the flap and reaches 3 units lower, which leaves a shadow line
 * under the flap. The seal must come after both, as it lies across the fold.
 */
const envelope = (shade: string, body: string, flap: string, seal: string): Layer[] => [
  [shade, box(8, 6, 32, 40, 6)],
  [body, box(8, 3, 32, 40, 6)],
  [shade, 'M8 16q16 14 32 0v3q-16 14-32 0Z'],
  [flap, 'M14 3h20a6 6 0 0 1 6 6v7q-16 14-32 0V9a6 6 0 0 1 6-6'],
  [seal, disc(24, 23, 7)],
  [shade, star(24, 23, 4.5)],
]

/**
 * A slip is 42 wide and 28 high, with `y` as its top. The arcs of radius 5 have sweep flag 0,
 * unlike the corners, so they bend inwards and cut the notches on both sides.
 */
const slip = (y: number) =>
  `M7 ${y}h34a4 4 0 0 1 4 4v5a5 5 0 0 0 0 10v5a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4v-5a5 5 0 0 0 0-10v-5a4 4 0 0 1 4-4`

const ticket = (shade: string, body: string): Layer[] => [
  [shade, slip(12)],
  [body, slip(9)],
  [LIGHT, 'M32 12h2v4h-2Zm0 6h2v4h-2Zm0 6h2v4h-2Zm0 6h2v4h-2ZM7 11h20v2H7Z'],
  ['#fff', star(20, 24, 8)],
]

/**
 * The body is smaller than the shade and moved up and to the left, so the rim is thicker at the
 * lower right.
 */
const ball = (x: number, y: number, shade: string, body: string): Layer[] => [
  [shade, disc(x, y, 11)],
  [body, disc(x - 0.7, y - 1, 9.8)],
  ['#fff', disc(x - 1, y - 1, 5)],
  [shade, disc(x - 1, y - 1, 2)],
]

/**
 * Shapes of one colour can be joined with `+` into one layer, because each helper starts its path
 * with an absolute `M`.
 */
export const drawings = {
  brix: coin('#0277bd', '#38bdf8', 'M14 15h9v7h-9Zm11 0h9v7h-9Zm-5.5 9h9v7h-9ZM14 24h3.5v7H14Zm16.5 0H34v7h-3.5Z'),
  usdt: coin('#14745a', '#2bb88c', 'M15 13h18v5h-6.5v4H35v2.5h-8.5V34h-5v-9.5H13V22h8.5v-4H15Z'),
  luck: coin(OLD_GOLD, GOLD, star(24, 23.5, 12)),
  envelope: envelope('#b91c1c', '#ef4444', '#ff7a6b', '#ffd966'),
  luckyEnvelope: envelope('#c77700', '#ffb81f', '#ffdc6b', '#fff'),
  ticket: ticket('#d9480f', '#ff8a3d'),
  voucher: ticket('#5b3fc4', '#9775fa'),
  capsule: [
    ['#bfe3fb', disc(24, 24, 20)],
    [GOLD, star(24, 18, 11)],
    [LIGHT, 'M8 20A16 16 0 0 1 22 7 24 24 0 0 0 8 20'],
    ['#d6336c', 'M4 25a20 20 0 0 0 40 0Z'],
    ['#f0578f', 'M4 25a18 16 0 0 0 36 0Z'],
    ['#ff8ab5', box(3, 23, 42, 5, 2.5)],
  ],
  crown: [
    [OLD_GOLD, 'M4 16l11 9 9-15 9 15 11-9-4 23H8Z'],
    [GOLD, 'M4 14l11 9 9-15 9 15 11-9-4 21H8Z'],
    [LIGHT, 'M24 8v27H8L4 14l11 9Z'],
    [OLD_GOLD, box(7, 35, 34, 7, 3)],
    ['#f43f6b', disc(24, 27, 4) + disc(24, 7, 3)],
    ['#38bdf8', disc(4, 13, 3) + disc(44, 13, 3)],
  ],
  gift: [
    ['#c2255c', box(7, 20, 34, 25)],
    ['#f0578f', box(7, 25, 34, 18, 3)],
    ['#ff8ab5', box(4, 14, 40, 10, 3)],
    [OLD_GOLD, 'M24 15C18-2 4 8 14 15Zm0 0c6-17 20-7 10 0Z'],
    [GOLD, 'M20 14h8v31h-8Z'],
    [LIGHT, box(7, 16, 10, 2, 1)],
  ],
  trophy: [
    [OLD_GOLD, 'M3 9h42v5q0 12-15 14v-4q10-2 11-11H7q1 9 11 11v4Q3 26 3 14ZM21 28h6v11h-6Z'],
    [GOLD, 'M12 4h24v15a12 12 0 0 1-24 0Z'],
    [LIGHT, 'M15 7h3v12q0 5 3 8-6-2-6-8Z'],
    ['#fff', star(25, 16, 6)],
    ['#8a4b12', box(13, 37, 22, 8, 3)],
  ],
  boost: [
    ['#ff8a3d', 'M17 33h14q0 9-7 14-7-5-7-14'],
    [GOLD, 'M20 33h8q0 6-4 9-4-3-4-9'],
    ['#e03e3e', 'M15 21 6 33v5l11-5h14l11 5v-5l-9-12Z'],
    ['#3b9cf0', 'M24 1q15 11 8 33H16Q9 12 24 1'],
    [LIGHT, 'M24 1q-9 12-4 33h-4Q9 12 24 1'],
    ['#fff', disc(24, 17, 5.5)],
    ['#1864ab', disc(24, 17, 3.2)],
  ],
  balls: [
    ...ball(24, 14, '#c92a2a', '#ff6b6b'),
    ...ball(13, 33, '#1864ab', '#4dabf7'),
    ...ball(35, 33, OLD_GOLD, GOLD),
  ],
  tiles: [
    ['#ff8a3d', box(6, 6, 16, 16, 5)],
    [GOLD, box(26, 6, 16, 16, 8)],
    ['#4dabf7', box(6, 26, 16, 16, 5)],
    ['#9775fa', box(26, 26, 16, 16, 5)],
    [LIGHT, box(9, 9, 8, 2, 1) + box(9, 29, 8, 2, 1) + box(29, 29, 8, 2, 1)],
  ],
  code: [
    ['#14745a', box(3, 12, 42, 28, 6)],
    ['#2bb88c', box(3, 9, 42, 28, 6)],
    ['#fff', star(13, 22, 4.5) + star(24, 22, 4.5) + star(35, 22, 4.5)],
    [LIGHT, box(9, 29, 30, 2, 1)],
  ],
  book: [
    ['#1864ab', box(8, 6, 32, 39, 5)],
    ['#fff', box(11, 34, 29, 8, 2)],
    ['#4dabf7', box(8, 4, 32, 33, 5)],
    [GOLD, 'M28 4h7v15l-3.5-3-3.5 3Z'],
    [LIGHT, box(14, 23, 20, 3, 1.5) + box(14, 29, 12, 3, 1.5)],
  ],
  lantern: [
    [OLD_GOLD, 'M23 0h2v48h-2Z' + box(16, 5, 16, 35, 2)],
    ['#d92d2d', box(5, 9, 38, 27, 13)],
    ['#ff6b57', box(14, 9, 20, 27, 10)],
    [LIGHT, box(22, 11, 4, 23, 2)],
  ],
  flame: [
    ['#e8480f', 'M25 2c2 12 15 16 15 29a16 15 0 0 1-32 0c0-6 3-10 6-13 1 4 2 5 4 6 0-8 2-16 7-22'],
    ['#ffe58a', 'M24 24c3 5 8 7 8 13a8 7 0 0 1-16 0c0-5 5-7 8-13'],
  ],
} satisfies Record<string, Layer[]>

/**
 * This is a union of the picture names because `drawings` is checked with `satisfies`. With a type
 * annotation of `Record<string, Layer[]>`, a misspelled name in the tables of `rewards.ts` would
 * compile.
 */
export type ArtName = keyof typeof drawings
