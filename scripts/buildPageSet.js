import { build, normalizePath } from 'vite'
import { planFiles } from './chunks.js'
import { chooseBuild, forOldWebViews } from './oldWebViews.js'
import { pageConfig, root } from './pageSets.js'

/**
 * Builds the page set that the first argument names. The build works in any folder of any web host, and in old web views.
 * It is written to `dist/<name>`, or to the folder in `dist/` that the third argument names.
 */
const [, , name, flag, target = name] = process.argv
const folder = normalizePath(root + name)
/** `--quick` skips the build for old web views, which takes most of the time. */
const isQuick = flag === '--quick'

/**
 * Fails the build if the plugin's hook has never had an effect. The plugins that use this rely on internal names of the
 * bundler and of Vant, so after an upgrade they could silently stop working.
 */
function failIfUnused(hook, plugin) {
  let hasWorked = false
  return {
    ...plugin,
    [hook](...args) {
      const result = plugin[hook].apply(this, args)
      hasWorked ||= Boolean(result)
      return result
    },
    writeBundle() {
      if (!hasWorked) this.error(`The plugin "${plugin.name}" has found nothing to do. Does it still fit the bundler?`)
    },
  }
}

const pagePlugins = pageConfig.plugins.map((plugin) =>
  plugin.name === 'own-kit-icons' ? failIfUnused('resolveId', plugin) : plugin,
)

const buildWith = (plugins, options) =>
  build({
    ...pageConfig,
    configFile: false,
    root: folder,
    base: './',
    envDir: root,
    logLevel: 'error',
    plugins: [...pagePlugins, ...plugins],
    // Styles are inserted into the page, so the addresses of their pictures are relative to the page.
    experimental: { renderBuiltUrl: (file, { hostType }) => (hostType === 'css' ? `./${file}` : { relative: true }) },
    build: { outDir: `${root}dist/${target}`, emptyOutDir: true, assetsInlineLimit: 2048, ...options },
  })

/** Plans the output files, after a dry run that shows which modules each page uses. */
async function planOutput() {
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
 * Puts the styles of each script into the script, which halves the number of files. (In the build for old web views, Vite
 * does so itself.) Scripts add their styles to the document when they run: first the theme's styles, then those of a
 * control, and then those of the pages that import the control.
 */
const stylesInScripts = failIfUnused('generateBundle', {
  name: 'styles-in-scripts',
  enforce: 'post',
  generateBundle(_options, bundle) {
    const inlined = new Set()
    for (const chunk of Object.values(bundle)) {
      const sheets = chunk.viteMetadata?.importedCss
      if (chunk.type !== 'chunk' || chunk.isEntry || !sheets?.size) continue
      // Vite lists a script's own styles first, and then the imported styles that have no script of their own. Reverse the
      // list, so that the imported styles come first.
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
 * Loads the files that a lazily loaded script imports in parallel with the script. Vite would use preload links, but WebKit
 * never retries a file that has failed to load through a link. If a file fails to load here, the script itself requests it
 * again.
 */
const neededFilesAhead = failIfUnused('load', {
  name: 'needed-files-ahead',
  enforce: 'pre',
  load(id) {
    if (id !== '\0vite/preload-helper.js') return
    return `export const __vitePreload = (load, files = [], importer) =>
      Promise.all(files.map((file) => import(/* @vite-ignore */ new URL(file, importer).href).catch(() => {}))).then(load)`
  },
})

const files = await planOutput()
const buildFiles = (plugins, options) =>
  buildWith(plugins, {
    ...options,
    rolldownOptions: {
      output: { codeSplitting: { includeDependenciesRecursively: false, groups: [{ name: (id) => files.get(id) }] } },
    },
  })

const [old] = isQuick ? [] : await buildFiles([forOldWebViews()])
await buildFiles([stylesInScripts, neededFilesAhead, chooseBuild(old?.output)], {
  target: ['chrome88', 'ios15'],
  // The pages have no preload links, so leave out Vite's polyfill for such links.
  modulePreload: { polyfill: false },
  emptyOutDir: isQuick,
})
