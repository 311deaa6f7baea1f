import { language } from '#shell/i18n'

/** Returns a title in the word order of the user's language: "USDT Withdrawal", "Retiro de USDT". `symbol` may be ''. */
export function coinTitle(symbol: string, action: string) {
  if (!symbol) return action
  if (language() === 'es') return `${action} de ${symbol}`
  return language() === 'ms' ? `${action} ${symbol}` : `${symbol} ${action}`
}

/**
 * Returns the title of a bill. Spanish puts the symbol in brackets, since `kind` can be a whole phrase: in "Sobre rojo
 * recibido de USDT", USDT would be the sender of the envelope.
 */
export function billTitle(symbol: string, kind: string) {
  if (!kind || !symbol) return kind || symbol
  return language() === 'es' ? `${kind} (${symbol})` : coinTitle(symbol, kind)
}
