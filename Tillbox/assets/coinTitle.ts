import { language } from '#shell/i18n'

/** What is done with a coin, as a title: "USDT Withdrawal", but "Retiro USDT". */
export const coinTitle = (symbol: string, action: string) =>
  ['es', 'ms'].includes(language()) ? `${action} ${symbol}` : `${symbol} ${action}`
