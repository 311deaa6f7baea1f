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

/** An open page set. Page sets opened from another one are stacked on top of it. */
export interface OpenPage extends PageView {
  id: number
  set: PageSetName
  address: string
  /** The path of the route that the page shows now. */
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
/** The visible page. Undefined while the phone shows its home screen or the editor. */
export const topPage = computed(() => (settings.set === 'Editor' ? undefined : pages.at(-1)))
/** True after the last page has been closed. */
export const isClosed = ref(false)
export const calls = reactive<Call[]>([])
/** Questions of the host that the person at the panel has not answered yet. */
export const questions = shallowReactive<Question[]>([])
export const notice = shallowRef<Notice>()
export const chat = shallowRef<ChatMessage[]>([])
export const world = shallowRef<WorldView>()

const user = computed(() => phoneUsers.find(({ uid }) => uid === settings.user) ?? phoneUsers[0])
const token = computed(() => `session-${settings.user}-${settings.session}`)

async function callServer<Answer>(path: string, body: unknown = {}): Promise<Answer> {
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

function showNotice(shown: Notice) {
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
      // Hosts call `deactivate` before they close a page. Not every page defines it.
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
    return (await callServer<{ answer: Handlers[Name]['answer'] }>(`chain/${name}`, data)).answer
  },
  notice: (title, text, link) => showNotice({ title, text, link }),
  async post(message) {
    chat.value = await callServer('chat/post', { ...message, from: user.value.uid })
    showNotice({ title: `${message.title} sent into the chat`, text: message.text })
  },
  open,
}

export async function loadChat() {
  chat.value = await callServer<ChatMessage[]>('chat').catch(() => [])
}

async function handleCall(page: OpenPage, name: string, data: unknown): Promise<unknown> {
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
  // A real host runs outside the page, so even its fastest answer arrives after the call has returned.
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

/**
 * The order book always shows its home page first, even if its address names another page. Once the home page is shown,
 * this function goes back to the page in the address.
 */
function leaveHomePage({ document, navigation, MutationObserver }: PageWindow) {
  new MutationObserver((_, watch) => {
    if (!document.querySelector('.page-header')) return
    watch.disconnect()
    if (navigation.canGoBack) navigation.back()
  }).observe(document, { childList: true, subtree: true })
}

/** Installs the host in a page, before the page's own scripts run. */
export function install(window: PageWindow) {
  const page = pages.find((one) => frameOf(one)?.contentWindow === window)
  if (!page) return
  const host = settings.platform === 'ios' ? installIos : installAndroid
  host(window, (name, data) => handleCall(page, name, data))
  window.navigation?.addEventListener('currententrychange', () => {
    page.route.value = window.location.hash.slice(1).split('?')[0]
  })
  if (page.set === 'zurnswap' && window.location.hash) leaveHomePage(window)
}

async function sendServerSettings() {
  const { server, banned } = settings
  world.value = await callServer<WorldView>('world', { server, banned: banned === 'yes' })
}

/** Closes all pages and opens the chosen page set. */
export async function openChosen() {
  await sendServerSettings().catch((error: Error) => showNotice({ title: 'Server', text: error.message }))
  for (const old of [pages, questions, calls]) old.splice(0)
  if (settings.set !== 'Editor') open(settings.set, settings.args)
}

/** The system's back gesture: goes back in the page's history, or closes the page if it has none. */
export function goBack() {
  const page = topPage.value
  const window = page && frameOf(page)?.contentWindow
  if (!window) return
  if (window.navigation.canGoBack) window.navigation.back()
  else page.close()
}

export async function pressOperatorButton(button: string) {
  const { note } = await callServer<{ note: string }>('operator', button).catch((error: Error) => ({
    note: error.message,
  }))
  showNotice({ title: button, text: note })
}

export async function resetRecords() {
  world.value = await callServer<WorldView>('reset')
  showNotice({ title: 'Records', text: `${user.value.nickname} is back at the first ones` })
}

watch(() => [settings.server, settings.banned], sendServerSettings)
