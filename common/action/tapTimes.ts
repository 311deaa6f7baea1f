/**
 * Limits for telling a double tap from an intended one. Two pieces use them:
 *
 * - `guardTaps.ts` covers the tapped spot for a moment, so that a double tap doesn't reach what its first half has opened.
 *   This protects every control, and needs nothing from it.
 * - `haste.ts` judges the taps that do get through. A payment that the host doesn't confirm asks it whether the user can have
 *   read what they tapped.
 */

/** How long a control that a tap has brought up under the finger stays covered. */
export const SETTLING_MS = 250

/** The same for buttons that can't be undone and ask no further question (`data-final`), and the least time since the tap. */
export const FINAL_SETTLING_MS = 500
export const FINAL_PAUSE_MS = 1000

/** A tap on an element that appeared less than this ago can't be intentional: nobody reads that fast. */
export const READING_TIME_MS = 1000

/** Two taps this close in time and place count as a double tap. */
export const DOUBLE_TAP_MS = 1200
export const DOUBLE_TAP_PX = 24
