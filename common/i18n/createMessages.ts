import { ref, shallowReactive } from 'vue'

/** Texts by key. Some keys are namespaces, which hold further texts by key. */
export type MessageTable = { [key: string]: string | { [key: string]: string } }

/** All keys of a table. Those in a namespace have the form `namespace.key`. */
export type MessageKey<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string ? Key : `${Key}.${keyof Table[Key] & string}`
}[keyof Table & string]

export type MessageParams = Record<string, string | number>

export type Translate<Key extends string> = (key: Key, params?: MessageParams) => string

export interface MessageOptions<Table extends MessageTable> {
  /** The tables by language code. A table is loaded when its language is first used. */
  tables: Record<string, () => Promise<{ default: Table }>>
  /** Used until the user's language is known, and for texts that are missing in it. */
  startLanguage: string
}

/** Finds the text of a key. Only the first dot ends a namespace, since keys may contain dots, spaces and quotes. */
function find(texts: MessageTable | undefined, key: string): string | undefined {
  const dot = key.indexOf('.')
  const namespace = dot > 0 ? texts?.[key.slice(0, dot)] : undefined
  const text = (typeof namespace === 'object' ? namespace[key.slice(dot + 1)] : undefined) ?? texts?.[key]
  return typeof text === 'string' ? text : undefined
}

/** Replaces placeholders such as `{name}`. Those without a value become empty. */
const fill = (text: string, params: MessageParams) =>
  text.replace(/\{\s*(\w+)\s*\}/g, (_placeholder, name: string) => String(params[name] ?? ''))

/** Creates the translation functions of a page set. They are reactive: templates update when the language changes. */
export function createMessages<Table extends MessageTable>({ tables, ...options }: MessageOptions<Table>) {
  // An earlier visit may have stored a language that the app has, but the pages don't. Then start in English.
  const startLanguage = options.startLanguage in tables ? options.startLanguage : 'en'
  const locale = ref(startLanguage)
  const loaded = shallowReactive<Record<string, Table>>({})

  async function load(language: string) {
    loaded[language] ??= (await tables[language]()).default
  }

  /** Whether any table is loaded. One is enough, since all tables have the same keys. */
  const hasTexts = () => Object.keys(loaded).length > 0

  /**
   * Loads the texts in a language, or in the start language if there is no table for it. If that fails, loads English.
   */
  const loadTexts = (language: string) =>
    load(language in tables ? language : startLanguage)
      .catch(() => load('en'))
      .catch(() => {})
      .then(hasTexts)

  let loading: Promise<boolean> | undefined

  /** Returns the text of a key, or the key itself if no loaded table has it. */
  const t: Translate<MessageKey<Table>> = (key, params = {}) => {
    const text = find(loaded[locale.value], key) ?? find(loaded[startLanguage], key) ?? find(loaded.en, key)
    return text === undefined ? key : fill(text, params)
  }

  /** The separator between two words: a space, or nothing in Chinese. */
  const blank = () => ((locale.value in tables ? locale.value : startLanguage).startsWith('zh') ? '' : ' ')

  return {
    i18n: { global: { t, locale } },
    t,
    blank,
    /** Combines a coin and a noun: "BRIX Amount". In Spanish and Malay, the coin comes last. */
    aboutCoin: (coin: string, word: string) =>
      (['es', 'ms'].includes(locale.value) ? [word, coin] : [coin, word]).join(blank()),
    /** Joins texts into one line and skips missing ones. */
    joined: (...parts: (string | number | false | null | undefined)[]) =>
      parts
        .map((part) => (part || part === 0 ? String(part).trim() : ''))
        .filter(Boolean)
        .join(blank()),
    /** The current language code. */
    language: () => locale.value,
    /** Whether any texts are loaded. */
    hasTexts,
    /**
     * Resolves when the texts are loaded: those of the user's language or, until that is known, of the start language.
     * Resolves to false if no texts could be loaded.
     */
    ready: () => (loading ??= loadTexts(startLanguage)),
    setLanguage(code: string) {
      loading = loadTexts(code).then((areThere) => {
        locale.value = code
        // Browsers choose the Chinese glyphs, and screen readers the voice, by the document's language.
        document.documentElement.lang = code === 'zh' ? 'zh-Hant' : code
        return areThere
      })
      return loading
    },
  }
}
