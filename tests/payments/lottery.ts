import type { PaymentCase } from './cases'

export const payments: PaymentCase[] = []
