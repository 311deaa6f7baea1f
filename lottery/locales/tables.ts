/** The texts by language. Each file is loaded when its language is first used. */
export const tables = {
  en: () => import('./en'),
  zh: () => import('./zh'),
  es: () => import('./es'),
  ms: () => import('./ms'),
}
