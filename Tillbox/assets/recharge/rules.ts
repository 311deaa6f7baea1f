import { decimal, type Amount, type AmountLike } from '#common'

const SMALLEST = '0.01'

/** The smallest amount that may be deposited, by the server's word or without one. */
export const smallestDeposit = (min: Amount | null | undefined): Amount => (min && decimal(min).gt(0) ? min : SMALLEST)

/** Why an amount can't be deposited. */
export function refusalOf(amount: string, min: Amount, balance: AmountLike): 'too low' | 'not owned' | undefined {
  if (decimal(amount).lt(min)) return 'too low'
  return decimal(amount).gt(decimal(balance)) ? 'not owned' : undefined
}
