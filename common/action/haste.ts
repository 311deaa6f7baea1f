/** What has come into sight needs so many milliseconds to be read: until then a tap on it can't have been meant. */
const READING_TIME = 1000

/** Within so many, an impatient finger comes back for what was there at its last tap. */
const IMPATIENCE = 1200
/** So far it strays, in pixels. */
const STRAYING = 24

/** No phone takes so many milliseconds to hand on a tap. Older iPhones stamp taps with 0, or by another clock. */
const LONGEST_DELAY = 5000

/** When elements came into the document, or were shown again. */
const arrivals = new WeakMap<Node, number>()
/** When a sheet or dialog last opened or closed: then something else lies under the finger. */
let layersChangedAt = -Infinity

let lastTap = { x: 0, y: 0, at: -Infinity }
const MEANT = { isSecond: false, isHasty: false }
/** The tap that is being handled. What runs without one has been meant. */
let tap = MEANT

/** A sheet or dialog has opened, whose element may have been there before, or closed. */
export function noteLayer(opened?: Node | null) {
  layersChangedAt = performance.now()
  if (opened) arrivals.set(opened, layersChangedAt)
}

function arrivalOf(target: Element) {
  let latest = -Infinity
  // An icon may have come into a button that has long been there.
  let node: Node | null = target.closest('a, button, [role=button]') ?? target
  for (; node; node = node.parentNode) latest = Math.max(latest, arrivals.get(node) ?? latest)
  return latest
}

function judge({ target, detail, clientX: x, clientY: y, timeStamp }: MouseEvent) {
  // Without `detail` it came from a key or a screen reader.
  if (!detail || !(target instanceof Element) || target.matches('.tap-cover')) return
  const now = performance.now()
  const at = timeStamp > 0 && Math.abs(now - timeStamp) < LONGEST_DELAY ? timeStamp : now
  const cameAt = arrivalOf(target)
  const isNear = Math.hypot(x - lastTap.x, y - lastTap.y) <= STRAYING && at - lastTap.at < IMPATIENCE
  const isSecond = isNear && Math.max(cameAt, layersChangedAt) > lastTap.at
  tap = { isSecond, isHasty: isSecond || at - cameAt < READING_TIME }
  if (!isSecond) lastTap = { x, y, at }
  setTimeout(() => (tap = MEANT))
}

/** Follows what comes into sight, and judges each tap before anything hears of it. */
export function watchTaps() {
  new MutationObserver((changes) => {
    const now = performance.now()
    for (const { addedNodes } of changes) for (const node of addedNodes) arrivals.set(node, now)
  }).observe(document, { childList: true, subtree: true })
  // Below a screen of the host, nobody has seen the page.
  document.addEventListener('visibilitychange', () => arrivals.set(document, performance.now()))
  addEventListener('click', judge, true)
}

/** Whether this tap is the echo of the last one, which has brought something else under the finger. */
export const isSecondTap = () => tap.isSecond

/** Whether it is one, or came before anybody can have read what it hits. */
export const isHastyTap = () => tap.isHasty

/** The last tap so far of a payment that no host confirms. */
export interface LastWord {
  isMeant: boolean
  /** Has the user look first. */
  refuse: () => void
}
/** Of the payments that may still ask the user. */
export const lastWords = new Set<LastWord>()

/** Hears a yes to a question, and tells whether it counts: where nobody asks once more, a hasty one doesn't. */
export function takeYes() {
  const isTaken = !lastWords.size || !isHastyTap()
  for (const word of lastWords) {
    if (isTaken) word.isMeant = true
    else if (!isSecondTap()) word.refuse()
  }
  return isTaken
}
