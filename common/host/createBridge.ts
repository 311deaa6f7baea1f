import type { HandlerName, Handlers } from './handlers'
import { getRandomString, navigatorUserAgent } from './platform'

type Callback = (answer: unknown) => void
type Respond = (answer: unknown) => void
type HostHandler = (data: unknown, respond?: Respond) => void

/** The object that an iOS host injects into the page. */
interface IosBridge {
  callHandler(name: string, data: unknown, respond: Callback): void
  registerHandler(name: string, handler: HostHandler): void
}

/** Connects the page with the phone app. Pages use it through `createHost`. */
export interface Bridge {
  /** Calls a handler of the host. `callback` gets the answer, if there ever is one. */
  callhandler<Name extends HandlerName>(
    name: Name,
    data: Handlers[Name]['data'],
    callback: (answer: Handlers[Name]['answer']) => void,
  ): void
  /** Registers a function that an iOS host can call. */
  registerhandler(name: string, handler: HostHandler): void
}

/** Handlers that can be called again before they have answered. On Android, each answer has the code of its call. */
type CodedHandler = 'getUserInfosUpdate' | 'getGroupInfos' | 'getBalance' | 'getRPC'

export interface BridgeOptions {
  codedHandlers?: readonly CodedHandler[]
  /** Uses the older, simpler protocol on Android: one reply function for each call, and no error messages in the console. */
  plainReplies?: boolean
  /** Answers with `{ error }` if the bridge or the method is missing. By default, there is no answer then. */
  answersMissing?: boolean
  /** Accepts answers that are plain text and not JSON. By default, they are dropped with an error. */
  takesPlainText?: boolean
  /** The names of reply functions that stay on the page after an answer. By default, they are removed. */
  lastingReplies?: readonly string[]
}

/** The global functions by which Android hosts answer, where their names differ from the handler's. */
const REPLY_NAMES: Partial<Record<string, string>> = {
  getUserInfo: 'userInfoCallBack',
  getPageArgs: 'PageArgsCallBack',
  verify: 'verifyCallBack',
  getuserAddress: 'getuserAddressCallBack',
  getUserInfos: 'userInfosCallBack',
  getGroupInfoByID: 'GroupInfoCallBack',
}

/** Handlers that answer an error in plain text, not in JSON. */
const PLAIN_TEXT_HANDLERS = ['rechargeBrixFromWallet']

/** The field with the data, beside the code, in calls and answers of coded handlers. */
const PAYLOAD_FIELDS: Record<CodedHandler, 'list' | 'data'> = {
  getUserInfosUpdate: 'list',
  getGroupInfos: 'list',
  getBalance: 'data',
  getRPC: 'data',
}

/** The global scope, in which the host and the page call each other's functions. */
const page = globalThis as unknown as Record<string, unknown>

function handleCallbackError(error: unknown, name: string, known = true) {
  console.error(`Bridge callback error [${name}]:`, error)
  if (known) console.error(`Callback ${name} failed`, error instanceof Error ? error.message : error)
}

function decode(answer: unknown): unknown {
  if (typeof answer !== 'string') return answer
  const value: unknown = JSON.parse(answer)
  // Keep the text if a conversion to a number would change it: long card numbers would lose digits, and a code such as 4E12
  // its letter.
  return typeof value === 'number' && String(value) !== answer.trim() ? answer : value
}

function decodeOrKeep(answer: unknown): unknown {
  try {
    return decode(answer)
  } catch {
    return answer
  }
}

/** Calls `ready` with the bridge object of the iOS host, as soon as the host has injected it. */
export function setupWebViewJavascriptBridge(ready: (bridge: IosBridge) => void) {
  if (page.WebViewJavascriptBridge) return ready(page.WebViewJavascriptBridge as IosBridge)
  if (Array.isArray(page.WVJBCallbacks)) return void page.WVJBCallbacks.push(ready)
  page.WVJBCallbacks = [ready]
  const frame = document.createElement('iframe')
  frame.style.display = 'none'
  frame.src = import.meta.env.VITE_IOS_HANDSHAKE
  document.documentElement.appendChild(frame)
  setTimeout(() => frame.remove(), 0)
}

/** Creates the bridge to the phone app. Android and iOS hosts use different protocols, and page sets different options. */
export function createBridge(options: BridgeOptions = {}): Bridge {
  const { codedHandlers = [], lastingReplies = [] } = options
  const callbackRegistry = new Map<string, Callback>()
  const funObj = new Map<string, Callback>()

  const isCoded = (name: string): name is CodedHandler => codedHandlers.some((coded) => coded === name)

  /** Calls a method of an Android host. The method takes either no argument or a string. */
  function send(name: string, data: unknown) {
    const host = page.WebViewJavascriptBridge as Record<string, (text?: string) => void>
    try {
      if (!data) host[name]()
      else host[name](typeof data === 'string' ? data : JSON.stringify(data))
    } catch (error) {
      handleCallbackError(error, name)
    }
  }

  function callCoded(name: CodedHandler, data: unknown, callback: Callback) {
    const field = PAYLOAD_FIELDS[name]
    const logName = `${name}_dynamic`
    const code = getRandomString(10)
    funObj.set(code, callback)
    page[name] = (answer: unknown) => {
      try {
        const envelope = decode(answer) as { code: string; list?: unknown; data?: unknown }
        const waiting = funObj.get(envelope.code)
        funObj.delete(envelope.code)
        waiting?.(envelope[field])
      } catch (error) {
        handleCallbackError(error, logName)
      }
    }
    send(name, { code, [field]: data })
  }

  function safeExecuteCallback(replyName: string, answer: unknown) {
    const callback = callbackRegistry.get(replyName)
    if (!callback) return console.warn(`Callback ${replyName} is not registered`)
    try {
      const mayBePlain = options.takesPlainText || PLAIN_TEXT_HANDLERS.includes(replyName)
      callback(mayBePlain ? decodeOrKeep(answer) : decode(answer))
      // The callback may have called the same handler again. Keep the reply function for that call.
      if (callbackRegistry.get(replyName) !== callback) return
      callbackRegistry.delete(replyName)
      if (!lastingReplies.includes(replyName)) page[replyName] = ''
    } catch (error) {
      handleCallbackError(error, replyName)
    }
  }

  function registerCallback(replyName: string, callback: Callback) {
    callbackRegistry.set(replyName, callback)
    page[replyName] = (answer: unknown) => safeExecuteCallback(replyName, answer)
  }

  function callAndroid(name: string, data: unknown, callback: Callback) {
    const host = page.WebViewJavascriptBridge as Record<string, unknown> | undefined
    if (!host) {
      console.warn('WebViewJavascriptBridge is not available')
      if (options.answersMissing) callback({ error: 'Bridge not available' })
      return
    }
    if (!host[name]) {
      console.warn(`Method ${name} not found in WebViewJavascriptBridge`)
      if (options.answersMissing) callback({ error: 'Method not available' })
      return
    }
    if (isCoded(name)) return callCoded(name, data, callback)
    registerCallback(REPLY_NAMES[name] ?? name, callback)
    send(name, data)
  }

  function callAndroidPlainly(name: string, data: unknown, callback: Callback) {
    const host = page.WebViewJavascriptBridge as Record<string, unknown> | undefined
    if (!host?.[name]) return
    const fixedName = REPLY_NAMES[name]
    const replyName = fixedName ?? name
    const reply = (answer: unknown) => {
      callback(fixedName ? decode(answer) : decodeOrKeep(answer))
      if (page[replyName] === reply) page[replyName] = ''
    }
    page[replyName] = reply
    send(name, data)
  }

  function callIos(name: string, data: unknown, callback: Callback) {
    const guarded = (answer: unknown) => {
      try {
        callback(answer)
      } catch (error) {
        handleCallbackError(error, name)
      }
    }
    setupWebViewJavascriptBridge((host) => {
      host.callHandler(name, data, options.plainReplies ? callback : guarded)
    })
  }

  return {
    callhandler(name, data, callback) {
      const call =
        navigatorUserAgent() !== 'android' ? callIos : options.plainReplies ? callAndroidPlainly : callAndroid
      call(name, data, callback as Callback)
    },
    registerhandler(name, handler) {
      const guarded: HostHandler = (data, respond) => {
        try {
          handler(data, respond)
        } catch (error) {
          handleCallbackError(error, name, false)
          respond?.({ error: 'Handler execution failed' })
        }
      }
      setupWebViewJavascriptBridge((host) => {
        host.registerHandler(name, options.plainReplies ? handler : guarded)
      })
    },
  }
}
