import type { Amount } from '#common'

/** A sentence about the arrival time and the daily limit, by language. */
export const payoutTips: Partial<Record<string, (minutes: Amount, dailyLimit: Amount) => string>> = {
  zh: (minutes, limit) => `预计${minutes}分鐘到帳，日限額${limit}USDT`,
  en: (minutes, limit) =>
    `The fastest arrives in the account in ${minutes} minutes, and the daily limit is ${limit} USDT`,
  es: (minutes, limit) => `Lo más rápido, llega al cuenta en ${minutes} minutos, y el límite diario es ${limit} USDT`,
  ms: (minutes, limit) => `Pantas-pantas sampai ke akaun dalam ${minutes} minit, had lajum harian ${limit} USDT`,
}
