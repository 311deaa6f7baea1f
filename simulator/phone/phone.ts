import { computed, reactive, ref, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import type { HandlerName, Handlers } from '#common/host/handlers'
import type { PageArgs } from '#common/host/records'
import { installAndroid } from '../host/android'
import { answers } from '../host/answers'
import { installIos } from '../host/ios'
import type { PageView, Phone } from '../host/phone'
import type { PageWindow } from '../host/wire'
import { phoneUsers } from '../people'
import type { ChatMessage } from '../server/chat'
import type { WorldView } from '../server/panel'
import { openingOf, type PageSetName } from './pageSets'
import { settings } from './settings'

/** A page set that lies open on the phone. One opened from another lies over it. */
export interface OpenPage extends PageView {
  id: number
  set: PageSetName
  address: string
  /** The route that it shows now. */
  route: Ref<string>
}

export interface Call {
  id: number
  time: string
  name: string
  data: unknown
  answer?: unknown
  state: 'waiting' | 'answered' | 'no answer' | 'failed'
}

export interface Question {
  text: string
  answer: (yes: boolean) => void
}

export interface Notice {
  title: string
  text?: string
  link?: string
}

export const pages = shallowReactive<OpenPage[]>([])
/** The page on screen; none while the host shows a screen of its own. */
export const topPage = computed(() => (settings.set === 'Editor' ? undefined : pages.at(-1)))
/** The user or the page has closed the last one. */
export const isClosed = ref(false)
export const calls = reactive<Call[]>([])
/** What the host has asked the person and still waits for. */
export const questions = shallowReactive<Question[]>([])
export const notice = shallowRef<Notice>()
export const chat = shallowRef<ChatMessage[]>([])
export const world = shallowRef<WorldView>()

const user = computed(() => phoneUsers.find(({ uid }) => uid === settings.user) ?? phoneUsers[0])
const token = computed(() => `session-${settings.user}-${settings.session}`)

async function askServer<Answer>(path: string, body: unknown = {}): Promise<Answer> {
  const response = await fetch(`/api/__phone/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authtoken: token.value },
    body: JSON.stringify(body),
  })
  const answer = await response.json()
  if (!response.ok) throw new Error(answer.note ?? answer.message)
  return answer
}

let lastId = 0
let noticeTimer = 0

function show(shown: Notice) {
  notice.value = shown
  clearTimeout(noticeTimer)
  noticeTimer = window.setTimeout(() => {
    notice.value = undefined
  }, 4000)
}

export const frameOf = (page: OpenPage) => document.querySelector<HTMLIFrameElement>(`iframe[data-page="${page.id}"]`)

export function open(set: PageSetName, asked: PageArgs) {
  const { address, args } = openingOf(set, asked)
  const page: OpenPage = {
    id: ++lastId,
    set,
    args,
    address: settings.pages === 'built' ? `/built${address}` : address,
    route: ref(''),
    close() {
      // The host tells a page that it goes; only some listen.
      const deactivate: unknown = Reflect.get(frameOf(page)?.contentWindow ?? {}, 'deactivate')
      if (typeof deactivate === 'function') deactivate()
      if (pages.includes(page)) pages.splice(pages.indexOf(page), 1)
      const uncovered = pages.at(-1)
      isClosed.value = !uncovered
      if (uncovered) frameOf(uncovered)?.contentDocument?.dispatchEvent(new Event('visibilitychange'))
    },
  }
  pages.push(page)
}

const phone: Phone = {
  get user() {
    return user.value
  },
  get token() {
    return token.value
  },
  apiAddress: `${location.origin}/api`,
  settings,
  decide: (question, text) =>
    settings[question] === 'later'
      ? new Promise((resolve) => {
          const asked: Question = {
            text,
            answer(yes) {
              questions.splice(questions.indexOf(asked), 1)
              resolve(yes)
            },
          }
          questions.push(asked)
        })
      : Promise.resolve(settings[question] === 'yes'),
  async chain<Name extends HandlerName>(name: Name, data: Handlers[Name]['data']) {
    return (await askServer<{ answer: Handlers[Name]['answer'] }>(`chain/${name}`, data)).answer
  },
  notice: (title, text, link) => show({ title, text, link }),
  async post(message) {
    chat.value = await askServer('chat/post', { ...message, from: user.value.uid })
    show({ title: `${message.title} sent into the chat`, text: message.text })
  },
  open,
}

export async function readChat() {
  chat.value = await askServer<ChatMessage[]>('chat').catch(() => [])
}

async function serve(page: OpenPage, name: string, data: unknown): Promise<unknown> {
  const call: Call = reactive({
    id: ++lastId,
    time: new Date().toLocaleTimeString('en-GB'),
    name,
    data,
    state: 'waiting',
  })
  calls.unshift(call)
  calls.splice(300)
  if (settings.host === 'never') return undefined
  // The host works beside the page: no answer comes while the page is still asking.
  await new Promise((resolve) => {
    setTimeout(resolve, settings.host === 'late' ? 3000 : 4)
  })
  try {
    if (!(name in answers)) throw new RangeError(`The host has no ${name}`)
    const answer: (phone: Phone, data: never, page: PageView) => unknown = answers[name as HandlerName]
    const given = await answer(phone, data as never, page)
    Object.assign(call, { answer: given, state: given === undefined ? 'no answer' : 'answered' })
    return given
  } catch (error) {
    Object.assign(call, { answer: String(error), state: 'failed' })
    return undefined
  }
}

/** The order book opens its home over the page of its address. Once it stands, a step back leads to that page. */
function uncover({ document, navigation, MutationObserver }: PageWindow) {
  new MutationObserver((_, watch) => {
    if (!document.querySelector('.page-header')) return
    watch.disconnect()
    if (navigation.canGoBack) navigation.back()
  }).observe(document, { childList: true, subtree: true })
}

/** Puts the host into a page that is about to start. */
export function install(window: PageWindow) {
  const page = pages.find((one) => frameOf(one)?.contentWindow === window)
  if (!page) return
  const host = settings.platform === 'ios' ? installIos : installAndroid
  host(window, (name, data) => serve(page, name, data))
  window.navigation?.addEventListener('currententrychange', () => {
    page.route.value = window.location.hash.slice(1).split('?')[0]
  })
  if (page.set === 'zurnswap' && window.location.hash) uncover(window)
}

async function tellServer() {
  const { server, banned } = settings
  world.value = await askServer<WorldView>('world', { server, banned: banned === 'yes' })
}

/** Starts the chosen page set afresh, as the only one. */
export async function openChosen() {
  await tellServer().catch((error: Error) => show({ title: 'Server', text: error.message }))
  for (const old of [pages, questions, calls]) old.splice(0)
  if (settings.set !== 'Editor') open(settings.set, settings.args)
}

/** The system's back gesture: the page goes back in its history, or closes when it has none. */
export function goBack() {
  const page = topPage.value
  const window = page && frameOf(page)?.contentWindow
  if (!window) return
  if (window.navigation.canGoBack) window.navigation.back()
  else page.close()
}

export async function operate(button: string) {
  const { note } = await askServer<{ note: string }>('operator', button).catch((error: Error) => ({
    note: error.message,
  }))
  show({ title: button, text: note })
}

export async function resetRecords() {
  world.value = await askServer<WorldView>('reset')
  show({ title: 'Records', text: `${user.value.nickname} is back at the first ones` })
}

watch(() => [settings.server, settings.banned], tellServer)
