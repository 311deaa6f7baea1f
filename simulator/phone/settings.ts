import { reactive, watchEffect } from 'vue'
import type { PageArgs } from '#common/host/records'
import { phoneUsers } from '../people'
import { serverStates, type ServerState } from '../server/world'
import { pageSets, type PageSetName } from './pageSets'

/** The options of each setting, with their texts in the panel. The names are also used in the phone's address. */
export const choices = {
  set: {
    ...(Object.fromEntries(Object.entries(pageSets).map(([name, { title }]) => [name, title])) as Record<
      PageSetName,
      string
    >),
    Editor: 'Editor',
  },
  lang: { en: 'English', zh: '中文', es: 'Español', ms: 'Melayu' },
  theme: { light: 'Light', dark: 'Dark' },
  platform: { android: 'Android', ios: 'iOS' },
  user: Object.fromEntries(phoneUsers.map(({ uid, nickname }) => [uid, nickname])) as Record<string, string>,
  width: { normal: '375', narrow: '320' },
  pages: { source: 'Source', built: 'Built' },
  host: { once: 'At once', late: 'Late', never: 'Never' },
  verify: { yes: 'Yes', no: 'No', later: 'Later' },
  sign: { yes: 'Yes', no: 'No', later: 'Later' },
  backup: { yes: 'Yes', no: 'No' },
  gas: { yes: 'Yes', no: 'No' },
  node: { good: 'Good', slow: 'Slow', bad: 'Bad', unusable: 'Unusable' },
  articleMenu: { share: 'Share', translate: 'Translate' },
  banned: { no: 'No', yes: 'Yes' },
  server: serverStates satisfies Record<ServerState, string>,
}

type Choices = typeof choices
export type Settings = { [Name in keyof Choices]: keyof Choices[Name] & string } & {
  args: PageArgs
  /** Height of the status bar in pixels. */
  bar: number
  clipboard: string
  /** Any name. The server keeps separate records for each name, even for the same user. */
  session: string
}

const defaults: Settings = {
  set: 'Tillbox',
  args: {},
  lang: 'en',
  theme: 'light',
  platform: 'android',
  user: phoneUsers[0].uid,
  bar: 34,
  width: 'normal',
  pages: 'source',
  session: 'main',
  host: 'once',
  verify: 'yes',
  sign: 'yes',
  backup: 'yes',
  gas: 'yes',
  node: 'good',
  articleMenu: 'translate',
  banned: 'no',
  clipboard: 'YR71102',
  server: 'normal',
}

/** Parses a setting from the address. Returns undefined if it is invalid. */
function parseSetting(name: keyof Settings, text: string): unknown {
  if (name in choices) return Object.hasOwn(choices[name as keyof Choices], text) ? text : undefined
  if (name === 'bar') return Number(text) || undefined
  if (name !== 'args') return text
  try {
    const args: unknown = JSON.parse(text)
    return typeof args === 'object' && args ? args : undefined
  } catch {
    return undefined
  }
}

const formatSetting = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value))

const address = new URLSearchParams(location.search)
const initial = Object.entries(defaults).map(([name, value]) => {
  const text = address.get(name)
  return [name, (text === null ? undefined : parseSetting(name as keyof Settings, text)) ?? value]
})

/** The settings of the phone. They are kept in its address, so that any state can be shared as a link. */
export const settings: Settings = reactive(Object.fromEntries(initial))

watchEffect(() => {
  const changed = Object.entries(settings)
    .map(([name, value]) => [name, formatSetting(value)])
    .filter(([name, text]) => text !== formatSetting(defaults[name as keyof Settings]))
  history.replaceState(null, '', changed.length > 0 ? `?${new URLSearchParams(changed)}` : location.pathname)
})
