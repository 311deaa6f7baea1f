/** Custom properties that style sheets read, each with its dark colour. */
export type Palette = Record<string, string>

/** Switches the document to the dark appearance, for as long as it lives. */
export function paintDark(palette: Palette) {
  const { classList, style } = document.documentElement
  classList.add('dark')
  for (const [name, colour] of Object.entries(palette)) style.setProperty(name, colour)
}
