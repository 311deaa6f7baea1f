import type { Palette } from '#common/theme/paintDark'

/** The dark colours of the properties that this page set's styles read. */
export const darkPalette: Palette = {
  '--E3E7EE-1F2734': '#1f2734',
  '--ECF0F9-313F54': '#313f54',
}
