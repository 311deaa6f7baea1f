import BigNumber from 'bignumber.js'

/** In decimals; what is missing adds nothing. */
export const sum = (amounts: (BigNumber.Value | undefined)[]) => BigNumber.sum(0, ...amounts.map((one) => one ?? 0))

/** The same as the text in which the server keeps and sends amounts. */
export const sumText = (amounts: (BigNumber.Value | undefined)[]) => sum(amounts).toFixed()
