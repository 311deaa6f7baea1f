/** The `coinType` of the platform's two own coins. All other coins come from the server's token list. */
export const BRIX = 1
export const USDT = 2
