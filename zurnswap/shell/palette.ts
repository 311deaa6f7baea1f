import type { Palette } from '#common/theme/paintDark'

/**
 * CSS properties that are set on the document in dark mode. The pages don't use them: their colours come from
 * `theme/tokens.css`.
 */
export const darkPalette: Palette = {
  '--E3E7EE-1F2734': '#1f2734',
  '--ECF0F9-313F54': '#313f54',
}
