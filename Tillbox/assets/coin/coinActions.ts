/** The actions of a coin, in the order of their buttons. `CoinConfig` has a flag of the same name for each. */
export const coinActions = ['recharge', 'withDraw', 'swap', 'tsf'] as const

export type CoinAction = (typeof coinActions)[number]
