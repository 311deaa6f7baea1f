import { shallowRef, watch } from 'vue'
import { useWhenChanged } from '../composables/useWhenChanged'
import { hasJustCalled } from '../host/calls'

/** Counts whatever may have changed a balance or a price: another record after each. */
const changes = shallowRef({
  /** The user is back from where money may have moved. */
  returns: 0,
  /** Payments that have ended. */
  payments: 0,
  /** Those of which nobody knows whether they were booked. */
  unknown: 0,
})

const count = (kind: keyof typeof changes.value) =>
  void (changes.value = { ...changes.value, [kind]: changes.value[kind] + 1 })

export const noteChange = ({ isKnown = true } = {}) => count(isKnown ? 'payments' : 'unknown')

/** Away for longer than so many milliseconds, and the figures may be others. */
const LONG_ABSENCE = 60_000

/** Notes the user's return from a screen of the host, where money may have moved, and from a long absence. */
export function noteReturns() {
  let leftAt = 0
  let isAtHost = false
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) [leftAt, isAtHost] = [Date.now(), hasJustCalled()]
    else if (isAtHost || Date.now() - leftAt > LONG_ABSENCE) count('returns')
  })
}

/** As `useRecord` and `usePagedList` give it. */
interface Shown {
  /** Drops what is there, and loads it anew. */
  restart: () => unknown
  /** What is there stays till the answer has come, and goes also when that fails. */
  replace: () => unknown
  /** What is there stays also when that fails; `renew` is a list's, which keeps the user's place in it. */
  reload?: () => unknown
  renew?: () => unknown
}

/** Since the last look, several things may have happened. */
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
 * For balances, prices, orders and records: whatever may have changed them has them loaded again, at once where they are on
 * screen, else when they are shown again. After a payment, booked or refused, an old figure goes even when no new one can be
 * had: it would offer the same once more. After a return from a screen of the host or a long absence it stays.
 *
 *     followPayments(balance, orders)
 */
export const followPayments = (...shown: Shown[]) => useWhenChanged(() => changes.value, following(shown))

/** The same for what a store holds. */
export const followPaymentsInStore = (...shown: Shown[]) => void watch(changes, following(shown), { flush: 'sync' })
