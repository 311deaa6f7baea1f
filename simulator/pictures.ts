/** Returns a small drawing as a data URL, so that the simulated phone needs no image files. */
export function picture(drawing: string, size = 40): string {
  // The `viewBox` fixes the coordinate system, so with the default size shapes are drawn from 0 to
  // 40 on both axes, however large the page shows the picture.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}">${drawing}</svg>`
  // Without the encoding, the `#` of a colour such as `#38bdf8` would start the URL's fragment and
  // cut the drawing off there.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}

/** A coloured disc with the coin's white mark on it. */
export const coinPicture = (colour: string, mark: string) =>
  picture(`<circle cx="20" cy="20" r="20" fill="${colour}"/><g fill="#fff" stroke="none">${mark}</g>`)

/** The mark of coins that have no drawing: the first letter of their symbol. */
export const letterMark = (symbol: string) =>
  `<text x="20" y="27" text-anchor="middle" font-family="Arial, sans-serif" font-size="20" font-weight="700">${symbol.charAt(
    0,
  )}</text>`

/**
 * The marks are laid out for the 40 by 40 box of `picture` and set no fill of their own, so that
 * they inherit white from the group in `coinPicture`. The paler half of ETH comes from its
 * opacity.
 */
export const coinMarks = {
  BRIX: '<path d="M10 13h9v6h-9zM21 13h9v6h-9zM15.5 21h9v6h-9zM10 21h3.5v6H10zM26.5 21H30v6h-3.5z"/>',
  USDT:
    '<path d="M11 11h18v4.5h-6.7V18c4.5.3 7.7 1.3 7.7 2.5s-3.2 2.2-7.7 2.5v7h-4.6v-7c-4.5-.3' +
    '-7.7-1.3-7.7-2.5s3.2-2.2 7.7-2.5v-2.5H11zm6.7 8.4c-3.6.2-6 .8-6 1.3s2.4 1 6 1.2zm4.6 0' +
    'v2.5c3.6-.2 6-.7 6-1.2s-2.4-1.1-6-1.3z"/>',
  BNB:
    '<path d="m20 9 4.5 4.5-2.6 2.6-1.9-1.9-1.9 1.9-2.6-2.6zM9 20l2.6-2.6 2.6 2.6-2.6 2.6zm8.4 0' +
    'L20 17.4l2.6 2.6-2.6 2.6zm8.4 0 2.6-2.6L31 20l-2.6 2.6zM20 31l-4.5-4.5 2.6-2.6 1.9 1.9 1.9-1.9' +
    ' 2.6 2.6z"/>',
  ETH: '<path d="m20 7 8 13-8 4.7L12 20z"/><path d="m20 26.5 8-4.7L20 33l-8-11.2z" opacity=".75"/>',
  TRX: '<path d="m9 11 17 3 6 6-13 13zm4.3 3.8 5.3 12.7 1.3-9.3zm3-.4 5 3.2 4.3-1.5zm6.2 4.9-1.2 8.7 7-7-1.7-1.7z"/>',
  BTC:
    '<path d="M14 11h3.5V8.5h2V11h1.5V8.5h2v2.7c2.8.5 4.5 2 4.5 4.3 0 1.7-.9 2.9-2.3 3.5 2 .6 3.3 2 3.3' +
    ' 4.2 0 3-2.2 4.9-5.5 5.2v3.1h-2V29h-1.5v2.5h-2V29H14v-2.5h2v-13h-2zm5.5 2.7v4.6h2c1.6 0 2.5-.9' +
    ' 2.5-2.3s-.9-2.3-2.5-2.3zm0 7.1v5.5h2.5c1.8 0 2.9-1 2.9-2.7 0-1.8-1.1-2.8-2.9-2.8z"/>',
}

/**
 * The four colours go into `fill` attributes unescaped, so each must be a plain SVG colour.
 */
interface Face {
  background: string
  skin: string
  hair: string
  shirt: string
  longHair?: boolean
}

/** The picture of a user: head and shoulders. */
export function portrait({ background, skin, hair, shirt, longHair = false }: Face): string {
  // SVG paints in order, so each shape covers the earlier ones: long hair, shirt, neck, face, then
  // the hair on top. Long hair drawn later would hide the face. The shirt reaches down to y = 42,
  // and the edge of the box at 40 clips it.
  return picture(
    `<rect width="40" height="40" fill="${background}"/>` +
      (longHair ? `<path d="M11 17a9 9 0 0 1 18 0v13H11z" fill="${hair}"/>` : '') +
      `<path d="M5 42c0-9 6-13 15-13s15 4 15 13z" fill="${shirt}"/>` +
      `<path d="M17 23h6v7a3 3 0 0 1-6 0z" fill="${skin}"/>` +
      `<ellipse cx="20" cy="18.5" rx="6.5" ry="7.5" fill="${skin}"/>` +
      `<path d="M13 18c-.5-7 3-9.5 7-9.5s7.5 2.5 7 9.5c-1-3-2.5-4.5-4-5-3 1.5-7 1-8 1-1 1-1.5 2-2 4z" fill="${hair}"/>`,
  )
}

/** The picture of a group chat. */
export const groupPicture = (colour: string) =>
  picture(
    `<rect width="40" height="40" fill="${colour}"/><g fill="#fff"><circle cx="14" cy="16" r="4.5"/>` +
      '<circle cx="26" cy="16" r="4.5" opacity=".8"/><path d="M5 31c0-6 4-8.5 9-8.5s9 2.5 9 8.5z"/>' +
      '<path d="M24.5 31c0-4-1-6.5-2.5-8 1-.4 2.5-.5 4-.5 5 0 9 2.5 9 8.5z" opacity=".8"/></g>',
  )
