import type { Palette } from '#common/theme/paintDark'

/** The custom properties of this page set that have another value in the dark theme. */
export const darkPalette: Palette = {
  '--base-dialog-bg': '#21232b',
}
