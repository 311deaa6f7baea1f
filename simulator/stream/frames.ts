/** Reads and writes STOMP frames. */

export interface Frame {
  command: string
  headers: Record<string, string | undefined>
}

const escapes: Record<string, string> = { '\\': '\\\\', '\n': '\\n', '\r': '\\r', ':': '\\c' }
const escape = (text: string) => text.replace(/[\\\n\r:]/g, (sign) => escapes[sign])
const unescape = (text: string) =>
  text.replace(/\\./g, (pair) => Object.keys(escapes).find((sign) => escapes[sign] === pair) ?? pair)

export function writeFrame(command: string, headers: Frame['headers'], body = ''): string {
  const lines = Object.entries(headers).flatMap(([name, value]) =>
    value === undefined ? [] : `${name}:${escape(value)}\n`,
  )
  return `${command}\n${lines.join('')}\n${body}\0`
}

/** Parses one frame, without its closing NUL. Skips heartbeats before it. Ignores the body, because pages send none. */
export function readFrame(text: string): Frame {
  const [head] = text.trimStart().split(/\r?\n\r?\n/)
  const [command, ...lines] = head.split(/\r?\n/)
  const headers: Frame['headers'] = {}
  for (const line of lines) {
    const [name, ...rest] = line.split(':')
    headers[name] ??= command === 'CONNECT' ? rest.join(':') : unescape(rest.join(':'))
  }
  return { command, headers }
}
