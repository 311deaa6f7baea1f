/** Pictures that users have uploaded. As on the real server, anybody who knows the address can open them. */
const files = new Map<string, File>()

/** Stores a file and returns its address. */
export function keepFile(file: File, base: string): string {
  const path = `/files/${files.size + 1}-${encodeURIComponent(file.name)}`
  files.set(path, file)
  return base + path
}

export function fileOf(path: string): Response {
  const file = files.get(path)
  if (!file) return new Response(null, { status: 404 })
  return new Response(file, { headers: { 'content-type': file.type, 'x-content-type-options': 'nosniff' } })
}
