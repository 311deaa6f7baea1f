/*
 * Builds a badge as an SVG picture from two tables of path data, one for the plate and one for the
 * symbol on it, and a pair of colours. `Medal` names an entry of either table, and `medalPicture`
 * stacks the layers as text: ribbons if wanted, dark edge, golden rim, enamel, symbol, gloss.
 * Later elements cover earlier ones, so their order must stay.
 */
import { picture } from '#simulator/pictures'

/** Draws the badges: an enamel plate with a golden rim. */

const shapes = {
  hexagon: 'M60 10 100 33v46L60 102 20 79V33z',
  shield: 'M60 10c13 8 26 11 40 11v36c0 22-17 37-40 47-23-10-40-25-40-47V21c14 0 27-3 40-11z',
  disc: 'M60 12a44 44 0 1 0 0 88 44 44 0 0 0 0-88z',
}

const emblems = {
  star: 'm60 34 6.7 14.3 15.6 2-11.5 10.8 3 15.5L60 69l-13.8 7.6 3-15.5-11.5-10.8 15.6-2z',
  crown: 'm38 44 12 10 10-17 10 17 12-10-5 24H43zm5 27h34v5H43z',
  cap: 'm60 38 26 12-26 12-26-12zM45 59l15 7 15-7v10c-8 8-22 8-30 0zm36-4h3v15h-3z',
  bolt: 'M65 33 43 60h14l-3 20 23-29H62z',
  heart: 'M60 77C44 66 39 59 39 51c0-12 16-16 21-4 5-12 21-8 21 4 0 8-5 15-21 26z',
  gem: 'M48 39h24l9 12H39zm-9 15h42L60 79z',
  flame: 'M61 33c2 12 16 17 16 30a17 16 0 0 1-34 0c0-6 3-10 7-14 1 4 2 6 5 7-2-9 0-17 6-23z',
  tick: 'm41 57 6-6 9 9 18-19 6 6-24 25z',
}

/**
 * Taking the names from the tables' keys means that an unknown shape or emblem fails to compile.
 */
export interface Medal {
  shape: keyof typeof shapes
  emblem: keyof typeof emblems
  /** The light and the dark colour of the enamel. */
  colours: [string, string]
}

export function medalPicture({ shape, emblem, colours: [light, dark] }: Medal, withRibbons: boolean) {
  const plate = `d="${shapes[shape]}" stroke-linejoin="round"`
  const ribbons = `<path d="m36 80-10 33 15-5 9 11 10-30 10 30 9-11 15 5-10-33z" fill="${dark}" stroke="${light}"/>`
  // Without ribbons the medal is enlarged and centred: the middle of the disc moves from (60, 56)
  // to (60 × 1.12 − 7, 56 × 1.12 − 3), about (60.2, 59.7). Either branch opens one group, which
  // the last piece of text closes.
  return picture(
    '<linearGradient id="g" x2="1" y2="1"><stop stop-color="#fff6cf"/><stop offset=".4" stop-color="#f3c04e"/>' +
      '<stop offset=".6" stop-color="#ffe9a3"/><stop offset="1" stop-color="#b7791f"/></linearGradient>' +
      `<radialGradient id="e" cx=".35" cy=".2" r=".9"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></radialGradient>` +
      `<clipPath id="c"><path ${plate}/></clipPath>` +
      (withRibbons ? `${ribbons}<g>` : '<g transform="translate(-7 -3) scale(1.12)">') +
      `<path ${plate} fill="#8a5a12" stroke="#8a5a12" stroke-width="8" transform="translate(0 2.5)"/>` +
      `<path ${plate} fill="url(#g)" stroke="url(#g)" stroke-width="8"/>` +
      `<path ${plate} fill="url(#e)" stroke="#8a5a12" stroke-width="1.5" transform="translate(7.2 6.7) scale(.88)"/>` +
      `<path d="${emblems[emblem]}" opacity=".3" transform="translate(0 2.5)"/><path d="${emblems[emblem]}" fill="url(#g)"/>` +
      '<path d="M0 0h120v26C80 30 40 48 0 76z" fill="#fff" opacity=".18" clip-path="url(#c)"/></g>',
    120,
  )
}
