import { answers } from './answers'
import { setUserAgent, type HostCall, type PageWindow } from './wire'

const userAgent =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/AP2A.240805.005; wv) AppleWebKit/537.36 ' +
  '(KHTML, like Gecko) Version/4.0 Chrome/126.0.6478.122 Mobile Safari/537.36'

/**
 * The names of the page's reply functions, by handler. A reply function that is missing here has the same name as its
 * handler.
 */
const replyNames: Record<string, string> = {
  getUserInfo: 'userInfoCallBack',
  getPageArgs: 'PageArgsCallBack',
  verify: 'verifyCallBack',
  getuserAddress: 'getuserAddressCallBack',
  getUserInfos: 'userInfosCallBack',
}

/**
 * Handlers that a page may call again before the first answer has arrived. The argument contains a `code`, and the data
 * in the field that is named here. The answer repeats the code, so that the page knows which call it belongs to.
 */
const codedFields: Record<string, 'list' | 'data'> = {
  getUserInfosUpdate: 'list',
  getGroupInfos: 'list',
  getBalance: 'data',
  getRPC: 'data',
}

/** Reads the argument of a call. Pages send lists and records as JSON, and everything else as plain text. */
const decode = (text: string): unknown => (/^[[{]/.test(text) ? JSON.parse(text) : text)

/** Prepares an answer for the page. Booleans and numbers are passed on as they are, everything else as JSON. */
const encode = (answer: unknown) =>
  typeof answer === 'boolean' || typeof answer === 'number' ? answer : JSON.stringify(answer)

/**
 * Installs the Android host in a page: an object with one method for each handler. A method takes no argument or one
 * string, and answers by calling a global function of the page.
 */
export function installAndroid(page: PageWindow, call: HostCall) {
  setUserAgent(page, userAgent)

  async function handleCall(name: string, text: string | undefined) {
    const payload = text === undefined ? '' : decode(text)
    const field = codedFields[name]
    const coded = field && typeof payload === 'object' && payload && 'code' in payload ? payload : undefined
    const answer = await call(name, coded ? Reflect.get(coded, field) : payload)
    if (answer === undefined) return
    const value = encode(coded ? { code: coded.code, [field]: answer } : answer)
    // Lets the page's own timer call the reply function, so that errors in this function count as errors of the page.
    page.setTimeout(page.Reflect.apply, 0, Reflect.get(page, replyNames[name] ?? name), page, [value])
  }

  const host = Object.fromEntries(
    Object.keys(answers).map((name) => [
      name,
      // As on a real phone, the method throws if it is called on another object than the host, or with other arguments.
      function method(this: unknown, ...values: unknown[]) {
        if (this !== host) throw new TypeError("Java bridge method can't be invoked on a non-injected object")
        if (values.length > 1 || values.some((value) => typeof value !== 'string')) {
          throw new TypeError(`${name} takes no argument or one text`)
        }
        void handleCall(name, values[0] as string | undefined)
      },
    ]),
  )
  Reflect.set(page, 'WebViewJavascriptBridge', host)
}
