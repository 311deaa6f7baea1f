import type { PaymentCase } from './cases'

/** Of the wallet: staking, dividends, invites and creators. */
export const payments: PaymentCase[] = []
