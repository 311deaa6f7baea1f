import type { Locator } from '@playwright/test'
import type { PageSet, Phone } from '../phone'

/** A payment, and how the user gets to it. */
export interface PaymentCase {
  /** Its `name` in `usePayment`. */
  name: string
  set: PageSet
  /** The route of its page. */
  route: string
  query?: Record<string, string>
  /** Answers of the host that it needs, besides a yes to `verify`. */
  answers?: Record<string, unknown>
  /** Prepares the server's data. */
  seed?: (phone: Phone) => Promise<unknown>
  /** It costs something, but the host doesn't confirm it. So taps only count once the button has been visible for a second. */
  unconfirmed?: true
  /** The end of the request's path; `*` stands for an id. */
  request: string
  /** Goes from the opened page to the pay button, and returns the button. */
  reach: (phone: Phone) => Promise<Locator>
  /** The field that holds the amount. */
  amount?: (phone: Phone) => Locator
}
