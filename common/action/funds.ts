import { decimal, isKnown, type AmountLike } from '../money/amounts'
import { RequestFailure } from '../server/failure'
import type { Guard } from './attempt'

/** Whether the balance is lower than the cost. False while the balance is unknown. */
export const isShort = (balance: AmountLike, cost: AmountLike): boolean =>
  isKnown(balance) && decimal(balance).lt(decimal(cost))

interface Funds<Order> {
  /** The balance as shown on the page. */
  balance: () => AmountLike
  /** Loads the balance again. Resolves to false if that fails. */
  reload: () => Promise<unknown>
  cost: (order: Order) => AmountLike
  /** Runs if the balance is too low: tells the user so, or opens the page where they can top it up. */
  short: (order: Order) => boolean | void | Promise<boolean | void>
}

/**
 * A guard that stops the action if the balance doesn't cover the cost.
 *
 *     guards: [coveredBy({ balance: () => funds.value?.usdt, reload, cost: ({ amount }) => amount, short: showTooLow })]
 *
 * The balance on the page may be outdated, so it is loaded again before the user reads that it is too low. If that fails,
 * the action stops and shows a general error instead.
 */
export const coveredBy =
  <Order>({ balance, reload, cost, short }: Funds<Order>): Guard<Order> =>
  async ({ order, wait }) => {
    const isEnough = () => isKnown(balance()) && !isShort(balance(), cost(order))
    if (isEnough()) return true
    const isLoaded = (await wait(reload())) !== false
    // Fails like a reply without a message, so that the action shows its general error text.
    if (!isLoaded || !isKnown(balance())) throw new RequestFailure('No balance was told', undefined, { code: -1 })
    return isEnough() || short(order)
  }
