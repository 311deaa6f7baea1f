import type { Palette } from '#common/theme/paintDark'

/**
 * The custom properties that are set on the document in dark mode. Apart from the background, the pages take their colours
 * from `theme/tokens.css`.
 */
export const darkPalette: Palette = {
  '--base-page-background': '#111318',
  '--base-page-background-2': '#111318',
  '--base-page-bill-bg': '#111318',
  '--base-font-primary-color': '#f1f5f9',
  '--base-header-bg-color': '#16181d',
  '--base-box-font-color': '#f1f5f9',
  '--base-box-color': '#1c1f26',
  '--base-box-font-color2': '#a3adbd',
  '--base-box-font-s-color': '#a3adbd',
  '--base-num-b-color': '#38bdf8',
  '--base-box-tip-color': '#a3adbd',
  '--base-btn-primary-bg': '#38bdf8',
  '--base-btn-primary-font-color': '#ffffff',
  '--base-item-title-color': '#f1f5f9',
  '--base-item-date-color': '#a3adbd',
  '--base-item-add-color': '#49de80',
  '--base-item-reduce-color': '#f1f5f9',
  '--base-item-date-jd-color': '#a3adbd',
  '--base-dialog-bg': '#1c1f26',
  '--base-btn-qux-bg': '#262a33',
  '--base-line-color': 'rgba(255, 255, 255, 0.08)',
  '--aee1eb-color': 'rgba(56, 189, 248, 0.3)',
  '--aee12eb-color': 'rgba(56, 189, 248, 0.2)',
  '--url-bg': '#262a33',
  '--base-page-invite-bg': '#1c1f26',
  '--base--invite-input-bg': '#262a33',
  '--base--invite-font-color': '#f1f5f9',
  '--base--FAFAFA': '#1c1f26',
  '--base-bz-color': '#a3adbd',
  '--base-city-title': '#f1f5f9',
  '--base-F7F7F7': '#262a33',
  '--F8FAFC-21232B': '#21232b',
  '--bg-F8FAFC-191919': '#191919',
  '--FFF-21232B': '#21232b',
  '--FFF-16181D': '#16181d',
}
