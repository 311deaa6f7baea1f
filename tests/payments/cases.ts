import type { Locator } from '@playwright/test'
import type { PageSet, Phone } from '../phone'

/** A payment, and how the user gets to it. */
export interface PaymentCase {
  /** The payment's `name` in `usePayment`. */
  name: string
  set: PageSet
  /** The route of the page on which the user pays. */
  route: string
  query?: Record<string, string>
  /**
   * The host's answers that the payment needs, by handler. The answer to `verify`, which confirms the payment, needn't
   * be among them.
   */
  answers?: Record<string, unknown>
  /** Prepares the server's data for the payment. */
  seed?: (phone: Phone) => Promise<unknown>
  /**
   * Set if the payment costs something, but the host doesn't confirm it. Taps on its button then count only once the button
   * has been visible for a second.
   */
  unconfirmed?: true
  /** The end of the path of the payment's request. `*` stands for an id. */
  request: string
  /** Goes from the opened page to the pay button, and returns that button. */
  reach: (phone: Phone) => Promise<Locator>
  /** Returns the field that holds the amount. */
  amount?: (phone: Phone) => Locator
}
