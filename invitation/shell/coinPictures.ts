/**
 * Builds the coin pictures as SVG data URLs, so they need no request. The drawing is encoded
 * because a raw "#" in a colour would end the URL's data.
 */
const coin = (colour: string, mark: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><circle cx="20" cy="20" r="20" fill="${colour}"/>${mark}</svg>`,
  )}`

export const brixPicture = coin(
  '#38bdf8',
  '<path fill="#fff" d="M10 13h9v6h-9zM21 13h9v6h-9zM15.5 21h9v6h-9zM10 21h3.5v6H10zM26.5 21H30v6h-3.5z"/>',
)

export const usdtPicture = coin(
  '#26a17b',
  '<path fill="#fff" d="M11 11h18v4.5h-6.7V30h-4.6V15.5H11z"/><ellipse cx="20" cy="20.5" rx="9.5" ry="2" fill="none" stroke="#fff"/>',
)
