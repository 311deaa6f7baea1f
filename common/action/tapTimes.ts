/**
 * Limits for telling a double tap from an intended one. Two files use them:
 *
 * - `guardTaps.ts` covers the tapped spot for a moment, so that a double tap doesn't reach what its first half has opened.
 *   This protects all controls by itself.
 * - `haste.ts` judges the taps that do get through: has the user had time to read what they tapped? `useAction`
 *   asks this for payments that need no confirmation in the host app.
 */

/** How long a control that a tap has brought up under the finger stays covered. */
export const SETTLING_MS = 250

/** Like `SETTLING_MS`, for buttons with `data-final`: these can't be undone and ask no further question. */
export const FINAL_SETTLING_MS = 500
/** Buttons with `data-final` also stay covered for at least this long after the tap that has brought them up. */
export const FINAL_PAUSE_MS = 1000

/** A tap on an element that appeared less than this ago can't be intentional: nobody reads that fast. */
export const READING_TIME_MS = 1000

/** Two taps within this time and this distance count as a double tap. */
export const DOUBLE_TAP_MS = 1200
export const DOUBLE_TAP_PX = 24
