import { decimal, type Amount } from '#common'

/** The smallest amount that may be deposited, by the server's word or without one. */
export const smallestDeposit = (min: Amount | null | undefined): Amount => (min && decimal(min).gt(0) ? min : '0.01')
