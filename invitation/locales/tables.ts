const chinese = () => import('./zh')

/** The texts of each language, loaded when it comes into force. */
export const tables = {
  en: () => import('./en'),
  zh: chinese,
  'zh-TW': chinese,
  es: () => import('./es'),
  ms: () => import('./ms'),
}
