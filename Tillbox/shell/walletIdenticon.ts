/** The number of rows and of columns in the pattern. */
const SIDE = 5

/** Turns a text into a 32-bit number. */
function hash(text: string, seed: number): number {
  let value = seed
  for (const letter of text) value = Math.imul(value ^ letter.charCodeAt(0), 0x01000193) >>> 0
  value = Math.imul(value ^ (value >>> 15), 0x2c1b3c6d) >>> 0
  return (value ^ (value >>> 13)) >>> 0
}

/** Draws a symmetric pattern from a wallet's address, to tell wallets apart. Returns an SVG picture as Base64. */
export function walletIdenticon(address: string): string {
  const text = address.toLowerCase()
  const cells = hash(text, 0x811c9dc5)
  const hue = hash(text, 0x9747b28c) % 360
  let path = ''
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const mirrored = Math.min(column, SIDE - 1 - column)
      if ((cells >>> (row * 3 + mirrored)) & 1) path += `M${column + 1} ${row + 1}h1v1h-1z`
    }
  }
  return btoa(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 7 7" shape-rendering="crispEdges">` +
      `<path fill="hsl(${hue},60%,92%)" d="M0 0h7v7H0z"/><path fill="hsl(${hue},65%,50%)" d="${path}"/></svg>`,
  )
}
