import type { HandlerName } from './handlers'

/** A screen of the host covers the page within so many milliseconds of the call that opens it, on slow phones, too. */
const OPENING_TIME = 5000

let calledAt = -Infinity

/** Notes a call that may open a screen on which money moves. A question opens none, and a confirmation is none. */
export function noteCall(handler: HandlerName) {
  if (handler === 'verify') calledAt = -Infinity
  else if (!/^(get|check)/.test(handler)) calledAt = performance.now()
}

export const hasJustCalled = () => performance.now() - calledAt < OPENING_TIME

/** Questions to the host, which may stay without an answer for ever. Whoever waits for one may ask what it is. */
export const hostQuestions = new WeakSet<Promise<unknown>>()

export function asHostQuestion<Answer>(question: Promise<Answer>): Promise<Answer> {
  hostQuestions.add(question)
  return question
}
