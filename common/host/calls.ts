import type { HandlerName } from './handlers'

/** How long after a call a slow phone may take to open the host's screen. */
const SCREEN_OPENING_MS = 5000

let calledAt = -Infinity

/**
 * Notes the time of a call that may open a screen of the host on which money moves. Questions (`get…`, `check…`) open no
 * screen, and the screen of `verify` only confirms.
 */
export function noteCall(handler: HandlerName) {
  if (handler === 'verify') calledAt = -Infinity
  else if (!/^(get|check)/.test(handler)) calledAt = performance.now()
}

/** Whether the host may just have opened a screen on which money moves. */
export const hasJustCalled = () => performance.now() - calledAt < SCREEN_OPENING_MS

/**
 * The promises of all questions to the host. Code that waits for a promise can look it up here: if it is one of these,
 * it may never resolve.
 */
export const hostQuestions = new WeakSet<Promise<unknown>>()

export function asHostQuestion<Answer>(question: Promise<Answer>): Promise<Answer> {
  hostQuestions.add(question)
  return question
}
