/** The texts of each language, loaded when it comes into force. */
export const tables = {
  en: () => import('./en'),
  zh: () => import('./zh'),
  es: () => import('./es'),
  ms: () => import('./ms'),
}
