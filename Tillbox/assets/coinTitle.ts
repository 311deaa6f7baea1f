import { language } from '#shell/i18n'

/** What is done with a coin, as a title: "USDT Withdrawal", but "Retiro de USDT". */
export function coinTitle(symbol: string, action: string) {
  if (language() === 'es') return `${action} de ${symbol}`
  return language() === 'ms' ? `${action} ${symbol}` : `${symbol} ${action}`
}

/** The same for a bill, whose kind can be a whole phrase: "Sobre rojo recibido de USDT" would name a sender. */
export function billTitle(symbol: string, kind: string) {
  if (!kind) return symbol
  return language() === 'es' ? `${kind} (${symbol})` : coinTitle(symbol, kind)
}
