import { shallowReactive, shallowRef, watch } from 'vue'
import { useWhenChanged } from '../composables/useWhenChanged'
import { hasJustCalled } from '../host/calls'

/** The names of the actions whose requests are out. Meanwhile none of them can begin again, on whatever page. */
export const namesOut = shallowReactive(new Set<string>())

/**
 * Another record after everything that may have changed a balance or a price, with the number of payments of which nobody
 * knows whether they were booked.
 */
const lastChange = shallowRef({ unknown: 0 })

export const noteChange = ({ isKnown = true } = {}) =>
  void (lastChange.value = { unknown: lastChange.value.unknown + Number(!isKnown) })

/** Away for longer than so many milliseconds, and the figures may be others. */
const LONG_ABSENCE = 60_000

/** Notes the user's return from a screen of the host, where money may have moved, and from a long absence. */
export function noteReturns() {
  let leftAt = 0
  let isAtHost = false
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) [leftAt, isAtHost] = [Date.now(), hasJustCalled()]
    else if (isAtHost || Date.now() - leftAt > LONG_ABSENCE) noteChange()
  })
}

/** As `useRecord` and `usePagedList` give it. */
interface Shown {
  /** Drops what is there, and loads it anew. */
  restart: () => unknown
  /** What is there stays till the answer has come, and goes also when that fails. */
  replace: () => unknown
}

/** Since the last look, several payments may have ended. */
function renewing(shown: Shown[]) {
  let { unknown } = lastChange.value
  return () => {
    const areKnown = lastChange.value.unknown === unknown
    ;({ unknown } = lastChange.value)
    for (const one of shown) void (areKnown ? one.replace() : one.restart())
  }
}

/**
 * For balances, prices, orders and records: whatever may have changed them has them loaded again, at once where they are on
 * screen, else when they are shown again, so that no old figure passes for the present one. That is each payment that
 * ends, booked or refused, wherever the user is by then, and the return from a screen of the host or a long absence.
 *
 *     followPayments(balance, orders)
 */
export const followPayments = (...shown: Shown[]) => useWhenChanged(() => lastChange.value, renewing(shown))

/** The same for what a store holds. */
export const followPaymentsInStore = (...shown: Shown[]) => void watch(lastChange, renewing(shown), { flush: 'sync' })
