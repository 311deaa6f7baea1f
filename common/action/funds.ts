import { decimal, isKnown, type AmountLike } from '../money/amounts'
import { RequestFailure } from '../server/failure'
import type { Guard } from './attempt'

/** Whether a balance is known to be too small. An unknown one is not. */
export const isShort = (balance: AmountLike, cost: AmountLike): boolean =>
  isKnown(balance) && decimal(balance).lt(decimal(cost))

interface Funds<Order> {
  balance: () => AmountLike
  /** Asks the server for the balance, and tells whether it came. */
  reload: () => Promise<unknown>
  cost: (order: Order) => AmountLike
  /** Tells the user, or leads to where more can be had. */
  short: (order: Order) => boolean | void | Promise<boolean | void>
}

/**
 * The guard of every balance. A balance that is unknown or too small may be an old one, so the server is asked before the
 * user is told; one that can't be had stops the action without being called too small.
 */
export const coveredBy =
  <Order>({ balance, reload, cost, short }: Funds<Order>): Guard<Order> =>
  async ({ order, wait }) => {
    const isEnough = () => isKnown(balance()) && !isShort(balance(), cost(order))
    if (isEnough()) return true
    const hasCome = (await wait(reload())) !== false
    // The client has no words for a refusal without any.
    if (!hasCome || !isKnown(balance())) throw new RequestFailure('No balance was told', undefined, { code: -1 })
    return isEnough() || short(order)
  }
