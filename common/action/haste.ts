import { DOUBLE_TAP_MS, DOUBLE_TAP_PX, READING_TIME_MS } from './tapTimes'

/**
 * If a tap's `timeStamp` is further than this from the current time, it is wrong, and the current time is used instead. Older
 * iPhones report 0 or another clock's time.
 */
const MAX_EVENT_DELAY_MS = 5000

/** When each element was inserted or shown again. */
const arrivals = new WeakMap<Node, number>()
/** When a sheet or dialog last opened or closed, which changes what lies under the finger. */
let layersChangedAt = -Infinity

let lastTap = { x: 0, y: 0, at: -Infinity }
const INTENTIONAL = { isSecond: false, isHasty: false }
/** The verdict on the tap that is being handled. Code that runs outside a tap counts as intentional. */
let tap = INTENTIONAL

/** Call when a sheet or dialog opens or closes. Pass the opened element: it may have been in the document before. */
export function noteLayer(opened?: Node | null) {
  layersChangedAt = performance.now()
  if (opened) arrivals.set(opened, layersChangedAt)
}

function arrivalOf(target: Element) {
  let latest = -Infinity
  // Start at the button: a new icon inside an old button is not a new button.
  let node: Node | null = target.closest('a, button, [role=button]') ?? target
  for (; node; node = node.parentNode) latest = Math.max(latest, arrivals.get(node) ?? latest)
  return latest
}

function judge({ target, detail, clientX: x, clientY: y, timeStamp }: MouseEvent) {
  // Clicks from the keyboard or a screen reader have no `detail`. They are always intentional.
  if (!detail || !(target instanceof Element) || target.matches('.tap-cover')) return
  const now = performance.now()
  const at = timeStamp > 0 && Math.abs(now - timeStamp) < MAX_EVENT_DELAY_MS ? timeStamp : now
  const cameAt = arrivalOf(target)
  const isNear = Math.hypot(x - lastTap.x, y - lastTap.y) <= DOUBLE_TAP_PX && at - lastTap.at < DOUBLE_TAP_MS
  const isSecond = isNear && Math.max(cameAt, layersChangedAt) > lastTap.at
  tap = { isSecond, isHasty: isSecond || at - cameAt < READING_TIME_MS }
  if (!isSecond) lastTap = { x, y, at }
  setTimeout(() => (tap = INTENTIONAL))
}

/** Records when elements appear, and judges each tap before any other listener runs. */
export function watchTaps() {
  new MutationObserver((changes) => {
    const now = performance.now()
    for (const { addedNodes } of changes) for (const node of addedNodes) arrivals.set(node, now)
  }).observe(document, { childList: true, subtree: true })
  // While a screen of the host covers the page, the user doesn't see the page. So its elements count as new when the user
  // returns.
  document.addEventListener('visibilitychange', () => arrivals.set(document, performance.now()))
  addEventListener('click', judge, true)
}

/** Whether the current tap is the second half of a double tap, and hits something that the first half has brought up. */
export const isSecondTap = () => tap.isSecond

/**
 * Whether the current tap came too soon to be intentional: the tap is the second half of a double tap, or hits an element
 * that has just appeared.
 */
export const isHastyTap = () => tap.isHasty

/**
 * The user's consent to a payment that needs no confirmation in the host app. `isMeant` is false if the tap that started the
 * payment was too hasty, until the user answers yes to a question.
 */
export interface Consent {
  isMeant: boolean
  /** Tells the user to read the page and tap again. */
  refuse: () => void
}
/**
 * The consents to payments whose checks are still running. Some checks ask the user a question: a yes to it counts as
 * consent, too.
 */
export const pendingConsents = new Set<Consent>()

/** Call when the user answers yes to a question. Returns false if the tap was too hasty to count as consent to pay. */
export function takeConsent() {
  const isTaken = !pendingConsents.size || !isHastyTap()
  for (const consent of pendingConsents) {
    if (isTaken) consent.isMeant = true
    else if (!isSecondTap()) consent.refuse()
  }
  return isTaken
}
