const chinese = () => import('./zh')

/** The texts of each language, loaded when the language is set. */
export const tables = {
  en: () => import('./en'),
  zh: chinese,
  'zh-TW': chinese,
  es: () => import('./es'),
  ms: () => import('./ms'),
}
