import type { Bridge } from './createBridge'
import type { HandlerName, Handlers } from './handlers'
import { asHostQuestion, noteCall } from './calls'
import { inTurn } from './inTurn'
import { isYes } from './isYes'

export interface Host {
  /** Sends a call whose answer nobody needs. */
  tell<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']): void
  /** Waits for the host's answer, without a time limit. An error answer counts as none. */
  ask<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']): Promise<Handlers[Name]['answer'] | undefined>
  /**
   * Asks once the earlier question to the same handler is answered. Android hosts answer by the handler's name alone:
   * of two open questions, the later one would take the answer to the earlier. A newer question takes the place of
   * one that still waits, which then has no answer.
   */
  askInTurn: Host['ask']
  /** Has the user confirm a money action. Only the latest question counts: an earlier one is then refused. */
  confirmByHost(): Promise<boolean>
  /** Puts the clipboard's text into a field, unless there is none or the user has typed meanwhile. */
  pasteInto(field: { value: string }): Promise<void>
  /** Lets the host open a web address; one that isn't http or https, or none, opens nothing. */
  openUrl(address: string | undefined): void
}

const isErrorAnswer = (answer: unknown) => typeof answer === 'object' && answer !== null && 'error' in answer

/** The address when it is an absolute one of the web, else nothing. Server and user texts pass here first. */
export function webAddress(address: string | undefined): string | undefined {
  const text = address?.trim() ?? ''
  return /^https?:\/\/[^/\s]/i.test(text) ? text : undefined
}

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
      // Digits arrive as a number; a record is no text.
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
