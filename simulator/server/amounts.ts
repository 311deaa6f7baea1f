import BigNumber from 'bignumber.js'

/** Adds decimal amounts. Missing ones count as 0. */
export const sum = (amounts: (BigNumber.Value | undefined)[]) => BigNumber.sum(0, ...amounts.map((one) => one ?? 0))

/** The sum as text, which is how the server stores and sends amounts. */
export const sumText = (amounts: (BigNumber.Value | undefined)[]) => sum(amounts).toFixed()
