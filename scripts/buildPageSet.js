import { build, normalizePath } from 'vite'
import { planFiles } from './chunks.js'
import { chooseBuild, forOldWebViews } from './oldWebViews.js'
import { neverIdle, pageConfig, root } from './pageSets.js'

/**
 * Builds the page set named on the command line so that it works from any folder of any host, in old web views too.
 * It goes into a folder of its name in `dist/`, or into the one named last.
 */
const [, , name, flag, target = name] = process.argv
const folder = normalizePath(root + name)
/** `--quick` leaves out the build for old web views, which takes most of the time. */
const isQuick = flag === '--quick'

const buildWith = (plugins, options) =>
  build({
    ...pageConfig,
    configFile: false,
    root: folder,
    base: './',
    envDir: root,
    logLevel: 'error',
    plugins: [...pageConfig.plugins, ...plugins],
    // Styles end up in the page itself, so that their pictures are found from there.
    experimental: { renderBuiltUrl: (file, { hostType }) => (hostType === 'css' ? `./${file}` : { relative: true }) },
    build: { outDir: `${root}dist/${target}`, emptyOutDir: true, assetsInlineLimit: 2048, ...options },
  })

/** A dry run shows which pages use what. */
async function findFiles() {
  let files
  const survey = {
    name: 'survey',
    renderChunk(_code, _chunk, _options, { chunks }) {
      files ??= planFiles(chunks, this.getModuleInfo(`${folder}/shell/routes.ts`).dynamicallyImportedIds, folder)
    },
  }
  await buildWith([survey], { write: false, minify: false })
  return files
}

/**
 * Each script brings its styles along (in the old build, Vite does that by itself), which halves the files of a page. They enter the document as the scripts run:
 * the theme's first, a control's before those of the page that imports it.
 */
const stylesInScripts = neverIdle('generateBundle', {
  name: 'styles-in-scripts',
  enforce: 'post',
  generateBundle(_options, bundle) {
    const inlined = new Set()
    for (const chunk of Object.values(bundle)) {
      const sheets = chunk.viteMetadata?.importedCss
      if (chunk.type !== 'chunk' || chunk.isEntry || !sheets?.size) continue
      // A script's own sheet is listed first, then those that it imports without a script.
      const css = JSON.stringify(
        [...sheets]
          .reverse()
          .map((sheet) => bundle[sheet].source)
          .join(''),
      )
      chunk.code = `document.head.appendChild(document.createElement("style")).textContent=${css};${chunk.code}`
      sheets.forEach((sheet) => inlined.add(sheet))
      sheets.clear()
    }
    for (const sheet of inlined) delete bundle[sheet]
    return inlined.size
  },
})

/**
 * What a script imports comes beside it, and not only after it. The bundler has links fetch it, but WebKit never asks again
 * for what a link has failed to bring. Here the script itself asks once more for what got lost.
 */
const neededFilesAhead = neverIdle('load', {
  name: 'needed-files-ahead',
  enforce: 'pre',
  load(id) {
    if (id !== '\0vite/preload-helper.js') return
    return `export const __vitePreload = (load, files = [], importer) =>
      Promise.all(files.map((file) => import(/* @vite-ignore */ new URL(file, importer).href).catch(() => {}))).then(load)`
  },
})

const files = await findFiles()
const inFiles = (plugins, options) =>
  buildWith(plugins, {
    ...options,
    rolldownOptions: {
      output: { codeSplitting: { includeDependenciesRecursively: false, groups: [{ name: (id) => files.get(id) }] } },
    },
  })

const [old] = isQuick ? [] : await inFiles([forOldWebViews()])
await inFiles([stylesInScripts, neededFilesAhead, chooseBuild(old?.output)], {
  target: ['chrome88', 'ios15'],
  // The pages have no links that it could help.
  modulePreload: { polyfill: false },
  emptyOutDir: isQuick,
})
