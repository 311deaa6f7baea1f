import { dirname, join, relative } from 'node:path/posix'

/**
 * Large libraries that few screens need. These libraries, and the modules that import them, stay out of the shared files.
 */
const HEAVY =
  /node_modules\/(@sentry|@stomp|sockjs|uplot|dompurify|qrcode|vconsole|vant\/es\/(dialog|[\w-]*picker|calendar|image-preview|uploader)\/.*js$)/

/** Returns the deepest folder that contains all of the given folders. */
const commonFolder = (folders) =>
  folders.reduce((common, folder) => {
    while (common !== '.' && !`${folder}/`.startsWith(`${common}/`)) common = dirname(common)
    return common
  })

/**
 * Assigns each module to an output file, depending on which features use it:
 *
 * - `app`: what the frame needs, and what the home (the first page in the routes) shares with other features
 * - one file for each feature folder: its pages, and what only they use
 * - `<area>-parts`, `parts`: what the features of one area share, and what several areas share
 *
 * Each file imports only from files that are used by more features than itself, so there are no cycles. Modules without
 * a file are left to the bundler: the entry, and everything that is loaded on demand.
 *
 * `chunks` come from a build in which the bundler has divided the modules itself. They show which modules a page really
 * uses if it imports from an `index.ts`.
 */
export function planFiles(chunks, pageIds, setFolder) {
  const all = Object.values(chunks)
  const chunkOf = (id) => all.find(({ moduleIds }) => moduleIds.includes(id))
  function withImports(chunk, found = new Set()) {
    if (found.has(chunk)) return found
    found.add(chunk)
    for (const name of chunk.imports) withImports(chunks[name], found)
    return found
  }
  const withUses = (id) => ({
    folder: dirname(relative(setFolder, id)).replace(/^(\.\.\/)+/, ''),
    uses: withImports(chunkOf(id)),
  })

  const entry = withImports(all.find(({ isEntry }) => isEntry))
  const frame = withImports(chunkOf(`${setFolder}/shell/app.ts`))
  const pages = pageIds.map(withUses)
  const home = pages[pageIds.findIndex((id) => id.startsWith(`${setFolder}/`))]
  const onDemand = all.flatMap(({ facadeModuleId: id }) => (id && chunkOf(id) ? withUses(id) : []))
  const isHeavy = (chunk) => !frame.has(chunk) && chunk.moduleIds.some((id) => HEAVY.test(id))

  function fileOf(chunk) {
    if (entry.has(chunk)) return
    if (frame.has(chunk)) return 'app'
    if (!pages.some(({ uses }) => uses.has(chunk)) || [...withImports(chunk)].some(isHeavy)) return
    const folders = [...pages, ...onDemand].filter(({ uses }) => uses.has(chunk)).map(({ folder }) => folder)
    if (new Set(folders).size === 1) return folders[0]
    return home?.uses.has(chunk) ? 'app' : join(commonFolder(folders), 'parts')
  }

  return new Map(
    all.flatMap((chunk) => {
      const file = fileOf(chunk)?.replaceAll('/', '-')
      return chunk.moduleIds.map((id) => [id, file])
    }),
  )
}
