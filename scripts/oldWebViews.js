import { readFileSync } from 'node:fs'
import legacy from '@vitejs/plugin-legacy'

/** The plugin for the additional build, which works in old web views. */
export const forOldWebViews = () => legacy({ targets: ['chrome >= 49', 'ios >= 10'], renderModernChunks: false })

/**
 * A CSS feature that web views have since iOS 15 and Android's web view 88. Web views without it get the build for old web
 * views.
 */
const condition = '(aspect-ratio: 1)'

const chooser = 'chooseBuild.js'
const address = ({ fileName }) => `./${fileName}`

/** Returns the entry file and the app file, which the entry imports when it runs. */
const firstFiles = (files) => [
  files.find(({ isEntry, name }) => isEntry && name === 'index'),
  files.find(({ name }) => name === 'app'),
]

/**
 * Starts the page through `chooseBuild.js`, which runs the first files of this build or of the `old` one. The page also
 * contains the first files of this build as module scripts, so that they load early. The page has no preload links: see
 * `neededFilesAhead`.
 */
export const chooseBuild = (old) => ({
  name: 'choose-build',
  buildStart() {
    this.emitFile({ type: 'asset', name: chooser, source: readFileSync(new URL(chooser, import.meta.url), 'utf8') })
  },
  /**
   * Old web views that support modules load the first files of this build, too, but must not run them. So the entry
   * throws an error there. Since the app file imports the entry, the error stops the app file, too. (WebKit may still
   * run the app file up to the first feature that it lacks.)
   */
  renderChunk(code, { isEntry }) {
    if (isEntry) return `if(!CSS.supports("${condition}"))throw Error("This web view takes the old build");${code}`
  },
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const withoutScripts = html.replace(/\s*<(script type="module"|link rel="modulepreload").*?>(<\/script>)?/g, '')
      if (withoutScripts === html) throw new Error('choose-build has found no script in index.html')
      const files = Object.values(bundle)
      const first = firstFiles(files)
      const early = new Set(first.flatMap((file) => [file, ...file.imports.map((name) => bundle[name])]))
      const script = (attrs) => ({ tag: 'script', attrs, injectTo: 'body' })
      return {
        html: withoutScripts,
        tags: [
          ...Array.from(early, (file) => script({ type: 'module', src: address(file) })),
          script({
            async: true,
            src: address(files.find(({ names }) => names?.includes(chooser))),
            'data-condition': condition,
            'data-recent': address(first[1]),
            ...(old && {
              'data-polyfills': address(old.find(({ name }) => name.startsWith('polyfills'))),
              'data-old': firstFiles(old).map(address).join(' '),
            }),
          }),
        ],
      }
    },
  },
})
