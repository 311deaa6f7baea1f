/** What can be done with a coin, under the names of its flags, in the order of the buttons. */
export const coinActions = ['recharge', 'withDraw', 'swap', 'tsf'] as const

export type CoinAction = (typeof coinActions)[number]
