import { dirname, join, relative } from 'node:path/posix'

/** Libraries that few screens need. They, and whatever imports them, never travel with what other screens load. */
const HEAVY =
  /node_modules\/(@sentry|@stomp|sockjs|uplot|dompurify|qrcode|vconsole|vant\/es\/(dialog|[\w-]*picker|calendar|image-preview|uploader)\/.*js$)/

/** The deepest folder in which all of these lie. */
const commonFolder = (folders) =>
  folders.reduce((common, folder) => {
    while (common !== '.' && !`${folder}/`.startsWith(`${common}/`)) common = dirname(common)
    return common
  })

/**
 * Names the file that each module travels in, by who uses it:
 *
 * - `app`: what the frame needs, and what the home (the first page in the routes) shares with other features
 * - a file for each feature folder: its pages, and what only they use
 * - `<area>-parts`, `parts`: what the features of one area share, and what several areas share
 *
 * Each kind imports only from those that more features use, so that no two files wait for each other. What has no name
 * here is left to the bundler: the entry, and all that loads on demand.
 *
 * `pieces` are the chunks of a build left to itself. Only they tell what a page really uses of an index module.
 */
export function planFiles(pieces, pageIds, setFolder) {
  const all = Object.values(pieces)
  const holding = (id) => all.find(({ moduleIds }) => moduleIds.includes(id))
  function withImports(piece, found = new Set()) {
    if (found.has(piece)) return found
    found.add(piece)
    for (const name of piece.imports) withImports(pieces[name], found)
    return found
  }
  const asUser = (id) => ({
    folder: dirname(relative(setFolder, id)).replace(/^(\.\.\/)+/, ''),
    uses: withImports(holding(id)),
  })

  const entry = withImports(all.find(({ isEntry }) => isEntry))
  const frame = withImports(holding(`${setFolder}/shell/app.ts`))
  const pages = pageIds.map(asUser)
  const home = pages[pageIds.findIndex((id) => id.startsWith(`${setFolder}/`))]
  const onDemand = all.flatMap(({ facadeModuleId: id }) => (id && holding(id) ? asUser(id) : []))
  const isHeavy = (piece) => !frame.has(piece) && piece.moduleIds.some((id) => HEAVY.test(id))

  function fileOf(piece) {
    if (entry.has(piece)) return
    if (frame.has(piece)) return 'app'
    if (!pages.some(({ uses }) => uses.has(piece)) || [...withImports(piece)].some(isHeavy)) return
    const folders = [...pages, ...onDemand].filter(({ uses }) => uses.has(piece)).map(({ folder }) => folder)
    if (new Set(folders).size === 1) return folders[0]
    return home?.uses.has(piece) ? 'app' : join(commonFolder(folders), 'parts')
  }

  return new Map(
    all.flatMap((piece) => {
      const file = fileOf(piece)?.replaceAll('/', '-')
      return piece.moduleIds.map((id) => [id, file])
    }),
  )
}
