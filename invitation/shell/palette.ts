import type { Palette } from '#common/theme/paintDark'

/** The dark colours of the properties that this page set's styles read. */
export const darkPalette: Palette = {
  '--base-dialog-bg': '#21232b',
}
