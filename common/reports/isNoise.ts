interface ReportedException {
  type?: string
  value?: string
}

/** Errors that the host causes in pages that aren't meant: never sent. */
export function isNoise({ type = '', value = '' }: ReportedException = {}): boolean {
  return (
    (type === 'ReferenceError' && value.includes('deactivate is not defined')) ||
    (type === 'TypeError' && value.includes("Cannot read properties of undefined (reading 'pluginList')"))
  )
}
