/** The words before and after the number of minutes that a payout takes, by language. */
export const arrivalWords: Partial<Record<string, [before: string, after: string]>> = {
  zh: ['预计', '分钟到账'],
  en: ['Expected to arrive in ', ' minute'],
  es: ['Llega a la cuenta en ', ' minutos'],
  ms: ['Sampai akaun dalam ', ' minit'],
}
