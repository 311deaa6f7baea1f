import { shallowRef, watch } from 'vue'
import { useWhenChanged } from '../composables/useWhenChanged'
import { hasJustCalled } from '../host/calls'

/**
 * Counts the events that may have changed balances and prices. Each event replaces the whole object, so that watchers notice.
 */
const changes = shallowRef({
  /** The user has come back from a screen of the host on which money may have moved. */
  returns: 0,
  /** Payments that have ended. */
  payments: 0,
  /** Payments of which nobody knows whether they were booked. */
  unknown: 0,
})

const count = (kind: keyof typeof changes.value) =>
  void (changes.value = { ...changes.value, [kind]: changes.value[kind] + 1 })

/**
 * Call when a payment has ended. Everything passed to `followPayments` is then loaded again. `isKnown` is false if nobody knows
 * whether the payment was booked.
 */
export const notePayment = ({ isKnown = true } = {}) => count(isKnown ? 'payments' : 'unknown')

/** After this long in the background, figures on screen count as outdated. */
const LONG_ABSENCE_MS = 60_000

/** Watches for the user's return from a screen of the host, where money may have moved, or from a long absence. */
export function noteReturns() {
  let leftAt = 0
  let isAtHost = false
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) [leftAt, isAtHost] = [Date.now(), hasJustCalled()]
    else if (isAtHost || Date.now() - leftAt > LONG_ABSENCE_MS) count('returns')
  })
}

/** What `useRecord` and `usePagedList` return. */
interface Shown {
  /** Clears the data, then loads it again. */
  restart: () => unknown
  /** Loads the data again, and clears the old data if that fails. */
  replace: () => unknown
  /**
   * Loads the data again, and keeps the old data if that fails. Lists have `renew` for this, which also keeps the scroll
   * position.
   */
  reload?: () => unknown
  renew?: () => unknown
}

/**
 * Returns a function that loads the data again. The events since its last call decide what happens to the old data: it is
 * cleared at once, cleared if the load fails, or kept.
 */
function following(shown: Shown[]) {
  let seen = changes.value
  return () => {
    const { payments, unknown } = changes.value
    for (const one of shown) {
      if (unknown !== seen.unknown) void one.restart()
      else if (payments !== seen.payments) void one.replace()
      else void (one.renew ?? one.reload ?? one.replace)()
    }
    seen = changes.value
  }
}

/**
 * Keeps balances, prices, orders and records up to date: they are loaded again after each payment, when the user comes back
 * from a screen of the host, and after a long absence; hidden pages load when they are shown.
 *
 *     followPayments(balance, orders)
 *
 * After a payment, even a refused one, old data is cleared if no new data can be loaded. Otherwise it would invite the user
 * to pay again.
 */
export const followPayments = (...shown: Shown[]) => useWhenChanged(() => changes.value, following(shown))

/**
 * Like `followPayments`, for data in a store. The data is loaded again at once, even if no page that shows it is
 * visible.
 */
export const followPaymentsInStore = (...shown: Shown[]) => void watch(changes, following(shown), { flush: 'sync' })
