import { decimal, type Amount } from '#common'

/** Returns the smallest amount that can be deposited: the server's minimum or, without one, 0.01. */
export const smallestDeposit = (min: Amount | null | undefined): Amount => (min && decimal(min).gt(0) ? min : '0.01')
