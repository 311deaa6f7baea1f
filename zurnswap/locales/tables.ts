/** The texts of each language, loaded when the language is first used. */
export const tables = {
  en: () => import('./en'),
  zh: () => import('./zh'),
  es: () => import('./es'),
  ms: () => import('./ms'),
}
