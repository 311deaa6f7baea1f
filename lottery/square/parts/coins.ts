/**
 * Gives coin codes and their names; an unlisted code yields undefined.
 */
export const [BRIX, USDT] = [1, 2]

export const COIN_NAMES: Partial<Record<number, string>> = { 1: 'BRIX', 2: 'USDT', 3: 'QORB', 4: 'BNB' }
