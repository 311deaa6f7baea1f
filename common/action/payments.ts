import { shallowReactive, shallowRef, watch } from 'vue'
import { useWhenChanged } from '../composables/useWhenChanged'

/** The names of the actions whose requests are out. Meanwhile none of them can begin again, on whatever page. */
export const namesOut = shallowReactive(new Set<string>())

/** Another record after each payment that ended, with the number of those of which nobody knows whether they were booked. */
const lastEnd = shallowRef({ unknown: 0 })

export const notePaymentEnd = (isKnown: boolean) =>
  void (lastEnd.value = { unknown: lastEnd.value.unknown + Number(!isKnown) })

/** As `useRecord` and `usePagedList` give it. */
interface Shown {
  /** Drops what is there, and loads it anew. */
  restart: () => unknown
  /** What is there stays till the answer has come, and goes also when that fails. */
  replace: () => unknown
}

/** Since the last look, several payments may have ended. */
function renewing(shown: Shown[]) {
  let { unknown } = lastEnd.value
  return () => {
    const areKnown = lastEnd.value.unknown === unknown
    ;({ unknown } = lastEnd.value)
    for (const one of shown) void (areKnown ? one.replace() : one.restart())
  }
}

/**
 * For balances, orders and records: each payment that ends, wherever the user is by then, has them loaded again (at once
 * where they are on screen, else when they are shown again), so that no old figure passes for the present one.
 *
 *     followPayments(balance, orders)
 */
export const followPayments = (...shown: Shown[]) => useWhenChanged(() => lastEnd.value, renewing(shown))

/** The same for what a store holds. */
export const followPaymentsInStore = (...shown: Shown[]) => void watch(lastEnd, renewing(shown), { flush: 'sync' })
