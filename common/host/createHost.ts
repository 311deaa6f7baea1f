import type { Bridge } from './createBridge'
import type { HandlerName, Handlers } from './handlers'
import { asHostQuestion, noteCall } from './calls'
import { inTurn } from './inTurn'
import { isYes } from './isYes'

/**
 * The phone app, as pages use it. `handlers.ts` lists the handlers with their data and answers.
 *
 *     host.tell('goRecharge', coinType)
 *     const address = await host.ask('getBookAddress', '')
 */
export interface Host {
  /** Calls a handler without waiting for an answer. */
  tell<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']): void
  /** Calls a handler and resolves to its answer, or to undefined if that is an error. Stays pending if the host is silent. */
  ask<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']): Promise<Handlers[Name]['answer'] | undefined>
  /**
   * Like `ask`, but waits until the handler has answered the previous question. Use it for handlers that are called often
   * with different data, since Android hosts don't say which question an answer belongs to. If several questions are
   * waiting, only the newest one is sent, and the others resolve to undefined.
   */
  askInTurn: Host['ask']
  /** Has the user confirm a payment in the host app. A new call cancels an earlier one, which then resolves to false. */
  confirmByHost(): Promise<boolean>
  /** Pastes the clipboard's text into a field. Does nothing if there is no text, or if the user has typed meanwhile. */
  pasteInto(field: { value: string }): Promise<void>
  /** Opens a web address in the host. Does nothing unless it starts with http:// or https://. */
  openUrl(address: string | undefined): void
}

const isErrorAnswer = (answer: unknown) => typeof answer === 'object' && answer !== null && 'error' in answer

/** Returns the address if it is an absolute http or https one. Check all addresses from the server or from users with it. */
export function webAddress(address: string | undefined): string | undefined {
  const text = address?.trim() ?? ''
  return /^https?:\/\/[^/\s]/i.test(text) ? text : undefined
}

/** Creates the `host` of a page set. */
export function createHost(bridge: Bridge): Host {
  let refuseEarlier = () => {}
  const turns = new Map<HandlerName, (data: never) => Promise<unknown>>()

  const host: Host = {
    tell(name, data) {
      noteCall(name)
      bridge.callhandler(name, data, () => {})
    },

    ask(name, data) {
      noteCall(name)
      return asHostQuestion(
        new Promise((resolve) => {
          bridge.callhandler(name, data, (answer) => resolve(isErrorAnswer(answer) ? undefined : answer))
        }),
      )
    },

    askInTurn<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']) {
      const ask = turns.get(name) ?? inTurn((asked: typeof data) => host.ask(name, asked))
      turns.set(name, ask)
      return ask(data as never) as Promise<Handlers[Name]['answer'] | undefined>
    },

    confirmByHost() {
      refuseEarlier()
      return asHostQuestion(
        new Promise((resolve) => {
          refuseEarlier = () => resolve(false)
          void host.ask('verify', '').then((confirmed) => resolve(isYes(confirmed)))
        }),
      )
    },

    async pasteInto(field) {
      const before = field.value
      const answer: unknown = await host.ask('getClipboardValue', '')
      // The clipboard's text arrives as a number if it has only digits. Ignore anything else, such as an error object.
      const text = typeof answer === 'string' || typeof answer === 'number' ? String(answer) : ''
      if (text && field.value === before) field.value = text
    },

    openUrl(address) {
      const target = webAddress(address)
      if (target) host.tell('openUrl', target)
    },
  }
  return host
}
