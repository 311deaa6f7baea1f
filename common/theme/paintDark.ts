/** Dark colours, by the name of the CSS custom property. */
export type Palette = Record<string, string>

/** Switches the page to the dark theme, until the page is loaded again. */
export function paintDark(palette: Palette) {
  const { classList, style } = document.documentElement
  classList.add('dark')
  for (const [name, colour] of Object.entries(palette)) style.setProperty(name, colour)
}
