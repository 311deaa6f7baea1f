import { readFileSync } from 'node:fs'
import legacy from '@vitejs/plugin-legacy'

/** Makes a build one for web views older than those that the pages are laid out for. */
export const forOldWebViews = () => legacy({ targets: ['chrome >= 49', 'ios >= 10'], renderModernChunks: false })

/** What web views know from iOS 15 and Android's version 88 on. The others take the old build. */
const condition = '(aspect-ratio: 1)'

const choice = 'chooseBuild.js'
const address = ({ fileName }) => `./${fileName}`

/** The entry, and the app's code, which the entry imports only as it runs. */
const firstFiles = (files) => [
  files.find(({ isEntry, name }) => isEntry && name === 'index'),
  files.find(({ name }) => name === 'app'),
]

/**
 * Has the page start through `chooseBuild.js`, with the first files of this build or of the `old` one. This build's are
 * module scripts of the page, and come beside it. Links would fetch them as early, but see `neededFilesAhead`.
 */
export const chooseBuild = (old) => ({
  name: 'choose-build',
  buildStart() {
    this.emitFile({ type: 'asset', name: choice, source: readFileSync(new URL(choice, import.meta.url), 'utf8') })
  },
  /**
   * Old web views that know modules fetch these files, too. The entry stops there. The app's code imports it, and so doesn't
   * run either, or in WebKit only as far as the first thing that it lacks.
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
      const ahead = new Set(first.flatMap((file) => [file, ...file.imports.map((name) => bundle[name])]))
      const script = (attrs) => ({ tag: 'script', attrs, injectTo: 'body' })
      return {
        html: withoutScripts,
        tags: [
          ...Array.from(ahead, (file) => script({ type: 'module', src: address(file) })),
          script({
            async: true,
            src: address(files.find(({ names }) => names?.includes(choice))),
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
