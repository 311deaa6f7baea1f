import { language } from '#shell/i18n'

/** What is done with a coin, as a title: "USDT Withdrawal", but "Retiro de USDT". A coin not yet known is left out. */
export function coinTitle(symbol: string, action: string) {
  if (!symbol) return action
  if (language() === 'es') return `${action} de ${symbol}`
  return language() === 'ms' ? `${action} ${symbol}` : `${symbol} ${action}`
}

/** The same for a bill, whose kind can be a whole phrase: "Sobre rojo recibido de USDT" would name a sender. */
export function billTitle(symbol: string, kind: string) {
  if (!kind || !symbol) return kind || symbol
  return language() === 'es' ? `${kind} (${symbol})` : coinTitle(symbol, kind)
}
