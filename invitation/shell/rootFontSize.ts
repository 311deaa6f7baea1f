/** The screen width that the pages are designed for, in pixels. */
const DESIGN_WIDTH = 375
/** Pages are not scaled on screens of this width or more. */
const UNSCALED_WIDTH = 1468

/** The font size at the design width, in pixels. */
const DESIGN_FONT_SIZE = 16

/** Returns the size of one rem in pixels. */
export const rootFontSize = (width: number) =>
  width < UNSCALED_WIDTH ? (width / DESIGN_WIDTH) * DESIGN_FONT_SIZE : DESIGN_FONT_SIZE

/** Scales everything that is measured in rem with the width of the screen. */
export function fitRootFontSize() {
  const { documentElement, body } = document
  const fit = () => {
    documentElement.style.fontSize = `${rootFontSize(documentElement.clientWidth || body.clientWidth)}px`
  }
  fit()
  addEventListener('resize', fit)
}
