/*
 * Runs the bridge and the `Host` built on it against fake phone apps. The bridge picks its
 * protocol at each call from the user agent, so a test sets the agent and the host object before
 * it calls. On Android, a call installs a global reply function, and the test answers by calling
 * that function; on iOS, the fake host gets a `respond` function with the call. Both sides meet on
 * the global scope, which is why the host objects are removed after each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createBridge } from './createBridge'
import { createHost, webAddress } from './createHost'

/**
 * A call without an argument is recorded as a tuple of just the name, so the tests can tell it
 * from a call with an empty text.
 */
type Sent = [name: string, ...payload: string[]]

const page = globalThis as unknown as Record<string, unknown>
/**
 * Throws if no function stands under that name: a test can reply only after the call that installs
 * it, and not again once the bridge has replaced it with an empty text.
 */
const reply = (name: string, answer: unknown) => (page[name] as (answer: unknown) => void)(answer)

/** Installs an Android host with these methods. Returns the calls that it gets; the test answers by `reply`. */
function androidHost(...methods: string[]): Sent[] {
  const sent: Sent[] = []
  // The recording functions push into `sent` after it has been returned, so a test can take the
  // array first and read it after its calls. A handler that isn't listed counts as missing, since
  // the bridge looks up `host[name]` before it sends.
  page.WebViewJavascriptBridge = Object.fromEntries(
    methods.map((name) => [name, (...payload: string[]) => sent.push([name, ...payload])]),
  )
  return sent
}

const useAgent = (agent: string) => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)

// Android is the default; iOS tests call `useAgent` again before their first bridge call. The
// console is muted because several tests provoke warnings and errors on purpose.
beforeEach(() => {
  useAgent('Mozilla/5.0 (Linux; Android 14) Chrome/120')
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
})
afterEach(() => {
  vi.restoreAllMocks()
  // A host object left here would be used at once by the next iOS test, and a leftover
  // `WVJBCallbacks` array would collect its calls.
  delete page.WebViewJavascriptBridge
  delete page.WVJBCallbacks
})

describe('on Android', () => {
  it('sends no argument, a text or JSON, and decodes the answer', () => {
    const sent = androidHost('getUserInfo', 'openUrl', 'openBanView', 'getUserInfos')
    const bridge = createBridge()
    const answer = vi.fn()
    bridge.callhandler('getUserInfo', '', answer)
    bridge.callhandler('openUrl', 'https://yaro.example', () => {})
    bridge.callhandler('openBanView', 4, () => {})
    bridge.callhandler('getUserInfos', ['7'], () => {})
    // An empty text leads to a call without arguments, a text goes out as it is, and anything else
    // as JSON: 4 becomes '4'.
    expect(sent).toEqual([
      ['getUserInfo'],
      ['openUrl', 'https://yaro.example'],
      ['openBanView', '4'],
      ['getUserInfos', '["7"]'],
    ])
    // This handler answers under a name from `REPLY_NAMES`, not under its own.
    reply('userInfoCallBack', '{"uid":"7"}')
    expect(answer).toHaveBeenCalledWith({ uid: '7' })
    expect(page.userInfoCallBack).toBe('')
  })

  // 'Not enough gas' isn't JSON, so decoding throws. The text gets through without any option
  // because this handler is listed in `PLAIN_TEXT_HANDLERS`.
  it('passes on the plain text in which the host says why a deposit has failed', () => {
    androidHost('rechargeBrixFromWallet')
    const answer = vi.fn()
    createBridge().callhandler('rechargeBrixFromWallet', {}, answer)
    reply('rechargeBrixFromWallet', 'Not enough gas')
    expect(answer).toHaveBeenCalledWith('Not enough gas')
  })

  it('matches answers to overlapping calls by their code, in any order', () => {
    const sent = androidHost('getUserInfosUpdate')
    const bridge = createBridge({ codedHandlers: ['getUserInfosUpdate'] })
    const first = vi.fn()
    const second = vi.fn()
    bridge.callhandler('getUserInfosUpdate', ['1'], first)
    bridge.callhandler('getUserInfosUpdate', ['2'], second)
    const [one, two] = sent.map(([, payload]) => JSON.parse(payload) as { code: string; list: string[] })
    expect(one.code).toMatch(/^[a-z0-9]{10}$/)
    // No call waits under this code, so the answer is ignored and both real calls stay open. The
    // next two answers come in reverse order, one as JSON text and one as an object.
    reply('getUserInfosUpdate', { code: 'unknown000', list: [] })
    reply('getUserInfosUpdate', JSON.stringify({ code: two.code, list: ['b'] }))
    reply('getUserInfosUpdate', { code: one.code, list: ['a'] })
    // Each callback runs once and gets the content of `list`, without the envelope around it.
    expect(first.mock.calls).toEqual([[['a']]])
    expect(second.mock.calls).toEqual([[['b']]])
  })

  // The inner call registers `second` under the same reply name while the first answer is being
  // handled. The bridge then sees that the registered callback has changed and skips its cleanup;
  // otherwise the second reply would find no function.
  it('allows another call of the same handler from its callback', () => {
    androidHost('verify')
    const bridge = createBridge()
    const second = vi.fn()
    bridge.callhandler('verify', '', () => bridge.callhandler('verify', '', second))
    reply('verifyCallBack', 'false')
    reply('verifyCallBack', 'true')
    expect(second).toHaveBeenCalledWith(true)
  })

  it.each([
    ['drops an answer in plain text by default', {}, undefined],
    ['passes on an answer in plain text with `takesPlainText`', { takesPlainText: true }, 'YR123'],
    ['passes on an answer in plain text with `plainReplies`', { plainReplies: true }, 'YR123'],
  ])('%s', (_title, options, expected) => {
    androidHost('getClipboardValue')
    const answer = vi.fn()
    createBridge(options).callhandler('getClipboardValue', '', answer)
    reply('getClipboardValue', 'YR123')
    // In the default case decoding 'YR123' throws, the error is logged and the callback isn't run,
    // hence the empty list of calls.
    expect(answer.mock.calls).toEqual(expected ? [[expected]] : [])
  })

  // A double can't hold these 19 digits. The parsed number prints differently from the answer, so
  // `decode` keeps the text.
  it('keeps every digit of a long number', () => {
    androidHost('getClipboardValue')
    const answer = vi.fn()
    createBridge().callhandler('getClipboardValue', '', answer)
    reply('getClipboardValue', '6222021234567890123')
    expect(answer).toHaveBeenCalledWith('6222021234567890123')
  })

  it.each([
    ['pastes a text', '"YR123"', 'old', 'YR123'],
    ['pastes digits as text', '4711', 'old', '4711'],
    ['keeps the value if the clipboard is empty', '""', 'old', 'old'],
    ['keeps the value if the answer is an object', '{"code":1}', 'old', 'old'],
    ['keeps what the user has typed meanwhile', '"YR123"', 'typed', 'typed'],
  ])('%s', async (_title, answer, meanwhile, held) => {
    androidHost('getClipboardValue')
    const field = { value: 'old' }
    // `pasteInto` runs synchronously up to its `await`: it has read 'old' and installed the reply
    // function by the time it returns. The next line therefore acts as typing during the wait, and
    // the reply must come before `await pasting`, which would otherwise not end.
    const pasting = createHost(createBridge()).pasteInto(field)
    field.value = meanwhile
    reply('getClipboardValue', answer)
    await pasting
    expect(field.value).toBe(held)
  })

  it('answers a missing method with an error if `answersMissing` is set, which `ask` turns into undefined', async () => {
    // The host object exists but has no methods, so the error concerns the method and not the
    // bridge.
    androidHost()
    const answer = vi.fn()
    createBridge().callhandler('getToken', '', answer)
    expect(answer).not.toHaveBeenCalled()
    const bridge = createBridge({ answersMissing: true })
    bridge.callhandler('getToken', '', answer)
    expect(answer).toHaveBeenCalledWith({ error: 'Method not available' })
    const host = createHost(bridge)
    await expect(host.ask('getToken', '')).resolves.toBeUndefined()
    // `ask` gives undefined for the error, and `isYes` reads that as no.
    await expect(host.confirmByHost()).resolves.toBe(false)
  })
})

describe('on iOS', () => {
  it('waits for the bridge, and then sends all calls in order with data and answers unchanged', () => {
    useAgent('Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)')
    // With this array in place, the bridge queues its calls in it and adds no iframe to the page.
    page.WVJBCallbacks = []
    // Codes belong to the Android protocol: on iOS the data goes out without an envelope despite
    // this option.
    const bridge = createBridge({ codedHandlers: ['getBalance'] })
    const answer = vi.fn()
    bridge.callhandler('getBalance', { address: '0x1', chainId: 56, token: '0x2' }, answer)
    bridge.callhandler('getToken', '', () => {})
    const calls: unknown[][] = []
    const iosBridge = {
      callHandler(name: string, data: unknown, respond: (answer: unknown) => void) {
        calls.push([name, data])
        // The answer stays the text '12'; Android's decoding would make it the number 12.
        respond('12')
      },
    }
    for (const ready of page.WVJBCallbacks as ((bridge: unknown) => void)[]) ready(iosBridge)
    expect(calls).toEqual([
      ['getBalance', { address: '0x1', chainId: 56, token: '0x2' }],
      ['getToken', ''],
    ])
    expect(answer).toHaveBeenCalledWith('12')
  })
})

describe('confirmByHost', () => {
  it('accepts only the confirmation of the latest question', async () => {
    useAgent('Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)')
    const answers: ((answer: unknown) => void)[] = []
    // The host is already there, so each call reaches it at once and `answers` fills in the order
    // of the questions.
    page.WebViewJavascriptBridge = {
      callHandler: (_name: string, _data: unknown, respond: (answer: unknown) => void) => answers.push(respond),
    }
    const host = createHost(createBridge())
    const first = host.confirmByHost()
    // Asking again settles `first` as false, so the late `true` for it below changes nothing. Both
    // questions must go through the same host, which remembers the one to refuse.
    const second = host.confirmByHost()
    answers[0](true)
    answers[1](true)
    await expect(first).resolves.toBe(false)
    await expect(second).resolves.toBe(true)
  })
})

it.each([
  ['https://yaro.example/a?b=1', true],
  ['HTTP://yaro.example', true],
  ['javascript:alert(1)', false],
  ['//yaro.example', false],
  ['yaro://pay', false],
  ['https:///x', false],
  ['', false],
])('openUrl opens "%s": %s', (address, allowed) => {
  expect(Boolean(webAddress(address))).toBe(allowed)
})
