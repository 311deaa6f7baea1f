import { readFileSync } from 'node:fs'
import legacy from '@vitejs/plugin-legacy'

/** Makes a build one for web views older than those that the pages are laid out for. */
export const forOldWebViews = () => legacy({ targets: ['chrome >= 49', 'ios >= 10'], renderModernChunks: false })

const choice = 'chooseBuild.js'
const address = ({ fileName }) => `./${fileName}`

/**
 * Has the page start through `chooseBuild.js`, with the first files of this build and of the `old` one. This build's come
 * beside it, also the app's code, which the entry imports only as it runs. Android's web views before 89 don't know the
 * condition, and those of iOS before 17 fetch nothing ahead; so the old ones among them fetch nothing in vain.
 */
export const chooseBuild = (old) => ({
  name: 'choose-build',
  buildStart() {
    this.emitFile({ type: 'asset', name: choice, source: readFileSync(new URL(choice, import.meta.url), 'utf8') })
  },
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const files = Object.values(bundle)
      const first = [files.find(({ isEntry }) => isEntry), files.find(({ name }) => name === 'app')]
      const ahead = new Set(first.flatMap((file) => [file, ...file.imports.map((name) => bundle[name])]))
      const oldEntry = (start) => address(old.find(({ isEntry, name }) => isEntry && name.startsWith(start)))
      return {
        html: html.replace(/\s*<(script type="module"|link rel="modulepreload").*?>(<\/script>)?/g, ''),
        tags: [
          ...Array.from(ahead, (file) => ({
            tag: 'link',
            attrs: { rel: 'modulepreload', media: '(forced-colors: none)', href: address(file) },
            injectTo: 'head',
          })),
          {
            tag: 'script',
            attrs: {
              src: address(files.find(({ names }) => names?.includes(choice))),
              'data-recent': first.map(address).join(' '),
              ...(old && { 'data-polyfills': oldEntry('polyfills'), 'data-old': oldEntry('index') }),
            },
            injectTo: 'body',
          },
        ],
      }
    },
  },
})
