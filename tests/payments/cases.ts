import type { Locator } from '@playwright/test'
import type { PageSet, Phone } from '../phone'

/** A payment, and the user's road to it. */
export interface PaymentCase {
  /** As `usePayment` names it. */
  name: string
  set: PageSet
  /** Where its page is opened, and again after leaving it. */
  route: string
  query?: Record<string, string>
  /** The host's answers that it needs, beside a yes to `verify`. */
  answers?: Record<string, unknown>
  /** What the server must hold first. */
  seed?: (phone: Phone) => Promise<unknown>
  /** No host confirms it, and it costs something: a tap counts once its button has been in sight for a second. */
  unconfirmed?: true
  /** The end of the request's path; `*` stands for an id. */
  request: string
  /** Leads from the opened page to the button that pays. */
  reach: (phone: Phone) => Promise<Locator>
  /** The field that holds the amount. */
  amount?: (phone: Phone) => Locator
}
