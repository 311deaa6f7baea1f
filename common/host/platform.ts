export type Platform = 'android' | 'ios' | undefined

/** Returns the phone's platform by its user agent. All browsers on Linux count as Android. */
export function navigatorUserAgent(): Platform {
  const agent = navigator.userAgent
  if (agent.includes('Android') || agent.includes('Linux')) return 'android'
  if (/\(i[^;]+;( U;)? CPU.+Mac OS X/.test(agent)) return 'ios'
  return undefined
}

const CODE_LETTERS = 'abcdefghijklmnopqrstuvwxyz0123456789'

export function getRandomString(length: number): string {
  let text = ''
  while (text.length < length) text += CODE_LETTERS[Math.floor(Math.random() * CODE_LETTERS.length)]
  return text
}
