interface ReportedException {
  type?: string
  value?: string
}

/** Whether an error is caused by the host, which calls functions that this page doesn't have. Such errors aren't reported. */
export function isNoise({ type = '', value = '' }: ReportedException = {}): boolean {
  return (
    (type === 'ReferenceError' && value.includes('deactivate is not defined')) ||
    (type === 'TypeError' && value.includes("Cannot read properties of undefined (reading 'pluginList')"))
  )
}
