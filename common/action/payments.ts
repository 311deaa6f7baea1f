import { shallowReactive, shallowRef, watch } from 'vue'
import { useWhenChanged } from '../composables/useWhenChanged'

/** The names of the payments whose requests are out. Meanwhile none of them can begin again, on whatever page. */
export const paymentsOut = shallowReactive(new Set<string>())

/** The payment that ended last. Without a reply nobody knows whether it was booked. */
const lastEnd = shallowRef({ isKnown: true })

export const notePaymentEnd = (isKnown: boolean) => void (lastEnd.value = { isKnown })

/** As `useRecord` and `usePagedList` give it. */
interface Shown {
  /** Drops what is there, and loads it anew. */
  restart: () => unknown
  /** What is there stays till the answer has come, and goes also when that fails. */
  replace: () => unknown
}

const renew = (shown: Shown[]) => shown.forEach((one) => (lastEnd.value.isKnown ? one.replace() : one.restart()))

/**
 * For balances, orders and records: each payment that ends, wherever the user is by then, has them loaded again (at once
 * where they are on screen, else when they are shown again), so that no old figure passes for the present one.
 *
 *     followPayments(balance, orders)
 */
export const followPayments = (...shown: Shown[]) =>
  useWhenChanged(
    () => lastEnd.value,
    () => renew(shown),
  )

/** The same for what a store holds. */
export const followPaymentsInStore = (...shown: Shown[]) => void watch(lastEnd, () => renew(shown), { flush: 'sync' })
