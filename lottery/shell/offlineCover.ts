/**
 * Whether the offline overlay covers the page. If so, failed requests show no toast, since the overlay explains them.
 */
export const offlineCover = { isShown: false }
