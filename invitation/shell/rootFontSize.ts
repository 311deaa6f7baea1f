/** The width for which the pages are drawn, and the one from which on they no longer grow. */
const DESIGN_WIDTH = 375
const WIDEST = 1468

const SIZE = 16

/** What one rem measures, in pixels. */
export const rootFontSize = (width: number) => (width < WIDEST ? (width / DESIGN_WIDTH) * SIZE : SIZE)

/** Keeps everything that is measured in rem in step with the width of the screen. */
export function fitRootFontSize() {
  const { documentElement, body } = document
  const fit = () => {
    documentElement.style.fontSize = `${rootFontSize(documentElement.clientWidth || body.clientWidth)}px`
  }
  fit()
  addEventListener('resize', fit)
}
