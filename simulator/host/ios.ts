import { setUserAgent, type HostCall, type PageWindow } from './wire'

const userAgent =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148'

/** To request the bridge object, a page loads this address in a hidden frame. */
const handshake = /^https:\/\/__bridge_loaded__\/?$/

type Respond = (answer: unknown) => void

/**
 * Installs the iOS host in a page. The bridge object appears only after the page has requested it through a hidden
 * frame. Then all callbacks in `WVJBCallbacks` are called.
 */
export function installIos(page: PageWindow, call: HostCall) {
  setUserAgent(page, userAgent)

  // Copies data as JSON, because real hosts pass it as JSON in both directions. `page.JSON` creates the copies with the
  // page's own `Object` and `Array`.
  const copy = (value: unknown): unknown => (value === undefined ? undefined : page.JSON.parse(JSON.stringify(value)))

  const bridge = {
    callHandler(name: string, data?: unknown, respond?: Respond) {
      void call(name, copy(data) ?? '').then((answer) => {
        if (answer !== undefined) respond?.(copy(answer))
      })
    },
    /** Does nothing, because this host calls no functions of a page. */
    registerHandler() {},
  }

  function installBridge() {
    Reflect.set(page, 'WebViewJavascriptBridge', bridge)
    const waiting: ((ready: typeof bridge) => void)[] = Reflect.get(page, 'WVJBCallbacks') ?? []
    Reflect.deleteProperty(page, 'WVJBCallbacks')
    for (const ready of waiting) ready(bridge)
  }

  const watch = new page.MutationObserver((changes) => {
    const frames = changes
      .flatMap(({ addedNodes }) => [...addedNodes])
      .filter((node) => node instanceof page.HTMLIFrameElement)
    const frame = frames.find(({ src }) => handshake.test(src))
    if (!frame) return
    watch.disconnect()
    // Cancels the request for the address, which doesn't exist. Real hosts cancel it too.
    frame.src = 'about:blank'
    installBridge()
  })
  watch.observe(page.document, { childList: true, subtree: true })
}
