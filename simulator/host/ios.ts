import { setUserAgent, type HostCall, type PageWindow } from './wire'

const userAgent =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148'

/** The address that a page opens in a hidden frame to ask for the bridge. */
const handshake = /^https:\/\/__bridge_loaded__\/?$/

type Respond = (answer: unknown) => void

/**
 * The iOS host: the bridge object comes into the page once the page has asked for it by a hidden frame, and then calls
 * everybody who waits in `WVJBCallbacks`.
 */
export function installIos(page: PageWindow, call: HostCall) {
  setUserAgent(page, userAgent)

  // Messages cross as text in both directions, and become records of the page's own on its side.
  const copy = (value: unknown): unknown => (value === undefined ? undefined : page.JSON.parse(JSON.stringify(value)))

  const bridge = {
    callHandler(name: string, data?: unknown, respond?: Respond) {
      void call(name, copy(data) ?? '').then((answer) => {
        if (answer !== undefined) respond?.(copy(answer))
      })
    },
    /** This host calls no function of a page. */
    registerHandler() {},
  }

  function load() {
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
    // The host stops the frame's way to an address that does not exist.
    frame.src = 'about:blank'
    load()
  })
  watch.observe(page.document, { childList: true, subtree: true })
}
