import { createI18n } from 'vue-i18n'

/** Texts by key, and namespaces that hold texts by key. */
export type MessageTable = { [key: string]: string | { [key: string]: string } }

/** The keys of a table: its own, and `namespace.key`. */
export type MessageKey<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string ? Key : `${Key}.${keyof Table[Key] & string}`
}[keyof Table & string]

export type MessageParams = Record<string, string | number>

export type Translate<Key extends string> = (key: Key, params?: MessageParams) => string

export interface MessageOptions<Table extends MessageTable> {
  /** A table for each language code, loaded when the language comes into force. */
  tables: Record<string, () => Promise<{ default: Table }>>
  /** The language before the user is known, and for texts that another one lacks. */
  startLanguage: string
}

/** Keys may hold dots, spaces and quotes: a namespace ends at the first dot. */
function resolveKey(table: unknown, key: string): string | null {
  const texts = table as MessageTable
  const dot = key.indexOf('.')
  const namespace = dot > 0 ? texts[key.slice(0, dot)] : undefined
  const text = (typeof namespace === 'object' && namespace[key.slice(dot + 1)]) || texts[key]
  return typeof text === 'string' ? text : null
}

/** A text is plain but for named placeholders; one without a value becomes empty. */
const compile = (text: unknown) => ({ values }: { values: MessageParams }) =>
  String(text).replace(/\{\s*(\w+)\s*\}/g, (_placeholder, name: string) => String(values[name] ?? ''))

export function createMessages<Table extends MessageTable>({ tables, startLanguage }: MessageOptions<Table>) {
  const i18n = createI18n({
    legacy: false,
    locale: startLanguage,
    fallbackLocale: startLanguage,
    missingWarn: false,
    fallbackWarn: false,
    messageResolver: resolveKey,
    messageCompiler: compile as never,
    messages: {} as Record<string, MessageTable>,
  })
  const { global } = i18n

  async function load(language: string) {
    if (global.availableLocales.includes(language)) return
    global.setLocaleMessage(language, (await tables[language]()).default)
  }

  let loading: Promise<void> | undefined

  const t: Translate<MessageKey<Table>> = (key, params = {}) => (key ? global.t(key, params) : '')

  return {
    i18n,
    t,
    /** The language code in force. */
    language: () => global.locale.value,
    /** Done once texts are there: those of the user's language, or of the start language while no user is known. */
    ready: () => (loading ??= load(startLanguage).catch(() => {})),
    /** A language without a table shows the texts of the start language. No table lacks a key of another. */
    setLanguage(code: string) {
      loading = load(code in tables ? code : startLanguage).catch(() => {}).then(() => {
        global.locale.value = code
      })
      return loading
    },
  }
}
