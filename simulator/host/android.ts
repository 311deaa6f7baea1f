import { answers } from './answers'
import { setUserAgent, type HostCall, type PageWindow } from './wire'

const userAgent =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/AP2A.240805.005; wv) AppleWebKit/537.36 ' +
  '(KHTML, like Gecko) Version/4.0 Chrome/126.0.6478.122 Mobile Safari/537.36'

/** Handlers that answer through a function of another name than their own. */
const replyNames: Record<string, string> = {
  getUserInfo: 'userInfoCallBack',
  getPageArgs: 'PageArgsCallBack',
  verify: 'verifyCallBack',
  getuserAddress: 'getuserAddressCallBack',
  getUserInfos: 'userInfosCallBack',
}

/** Calls that may overlap carry a code, and their payload beside it in the field given here. */
const codedFields: Record<string, 'list' | 'data'> = {
  getUserInfosUpdate: 'list',
  getGroupInfos: 'list',
  getBalance: 'data',
  getRPC: 'data',
}

/** Lists and records arrive as their JSON text, everything else as plain text. */
const decode = (text: string): unknown => (/^[[{]/.test(text) ? JSON.parse(text) : text)

/** Flags and numbers go as they are, all else as JSON text. */
const encode = (answer: unknown) =>
  typeof answer === 'boolean' || typeof answer === 'number' ? answer : JSON.stringify(answer)

/**
 * The Android host: an object in the page with a method per handler, which takes no argument or one text, and answers
 * by calling a function that the page has put into its global scope.
 */
export function installAndroid(page: PageWindow, call: HostCall) {
  setUserAgent(page, userAgent)

  async function serve(name: string, text: string | undefined) {
    const payload = text === undefined ? '' : decode(text)
    const field = codedFields[name]
    const coded = field && typeof payload === 'object' && payload && 'code' in payload ? payload : undefined
    const answer = await call(name, coded ? Reflect.get(coded, field) : payload)
    if (answer === undefined) return
    const value = encode(coded ? { code: coded.code, [field]: answer } : answer)
    // Called by the page's own means, so that whatever goes wrong in it is the page's own error.
    page.setTimeout(page.Reflect.apply, 0, Reflect.get(page, replyNames[name] ?? name), page, [value])
  }

  const host = Object.fromEntries(
    Object.keys(answers).map((name) => [
      name,
      // An injected method works on its object only, and knows no other arguments.
      function method(this: unknown, ...values: unknown[]) {
        if (this !== host) throw new TypeError("Java bridge method can't be invoked on a non-injected object")
        if (values.length > 1 || values.some((value) => typeof value !== 'string')) {
          throw new TypeError(`${name} takes no argument or one text`)
        }
        void serve(name, values[0] as string | undefined)
      },
    ]),
  )
  Reflect.set(page, 'WebViewJavascriptBridge', host)
}
