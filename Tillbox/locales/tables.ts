/** Loads the texts of each language when they are needed. */
export const tables = {
  en: () => import('./en'),
  zh: () => import('./zh'),
  es: () => import('./es'),
  ms: () => import('./ms'),
}
