import { ref, shallowReactive } from 'vue'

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
function find(texts: MessageTable | undefined, key: string): string | undefined {
  const dot = key.indexOf('.')
  const namespace = dot > 0 ? texts?.[key.slice(0, dot)] : undefined
  const text = (typeof namespace === 'object' ? namespace[key.slice(dot + 1)] : undefined) ?? texts?.[key]
  return typeof text === 'string' ? text : undefined
}

/** A text is plain but for named placeholders; one without a value becomes empty. */
const fill = (text: string, params: MessageParams) =>
  text.replace(/\{\s*(\w+)\s*\}/g, (_placeholder, name: string) => String(params[name] ?? ''))

/** A page set's texts. Templates that show them follow the language. */
export function createMessages<Table extends MessageTable>({ tables, ...options }: MessageOptions<Table>) {
  // What an earlier visit has stored may be a language of the app that the pages don't speak.
  const startLanguage = options.startLanguage in tables ? options.startLanguage : 'en'
  const locale = ref(startLanguage)
  const loaded = shallowReactive<Record<string, Table>>({})

  async function load(language: string) {
    loaded[language] ??= (await tables[language]()).default
  }

  /** No table lacks a key of another, so that one is enough. */
  const hasTexts = () => Object.keys(loaded).length > 0

  /** A language without a table shows the texts of the start language, one whose table can't be had, English ones. */
  const loadTexts = (language: string) =>
    load(language in tables ? language : startLanguage)
      .catch(() => load('en'))
      .catch(() => {})
      .then(hasTexts)

  let loading: Promise<boolean> | undefined

  /** The text of a key; the key itself where no table in force has one. */
  const t: Translate<MessageKey<Table>> = (key, params = {}) => {
    const text = find(loaded[locale.value], key) ?? find(loaded[startLanguage], key) ?? find(loaded.en, key)
    return text === undefined ? key : fill(text, params)
  }

  /** What stands between two words: Chinese has nothing there. */
  const blank = () => ((locale.value in tables ? locale.value : startLanguage).startsWith('zh') ? '' : ' ')

  return {
    i18n: { global: { t, locale } },
    t,
    blank,
    /** A word about a coin: "BRIX Amount". Spanish and Malay name the coin last. */
    aboutCoin: (coin: string, word: string) =>
      (['es', 'ms'].includes(locale.value) ? [word, coin] : [coin, word]).join(blank()),
    /** Several texts as one line, without those that are missing. */
    joined: (...parts: (string | number | false | null | undefined)[]) =>
      parts
        .map((part) => (part || part === 0 ? String(part).trim() : ''))
        .filter(Boolean)
        .join(blank()),
    /** The language code in force. */
    language: () => locale.value,
    /** Whether any could be had. */
    hasTexts,
    /**
     * Done once texts are there: those of the user's language, or of the start language while no user is known. Answers
     * false where none could be had.
     */
    ready: () => (loading ??= loadTexts(startLanguage)),
    setLanguage(code: string) {
      loading = loadTexts(code).then((areThere) => {
        locale.value = code
        // The phone chooses Chinese letter forms, and a reader's voice, by the document's language.
        document.documentElement.lang = code === 'zh' ? 'zh-Hant' : code
        return areThere
      })
      return loading
    },
  }
}
