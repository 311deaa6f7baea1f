import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { Resvg } from '@resvg/resvg-js'

const require = createRequire(import.meta.url)
const SIZE = 72

/** The platform's emoji, each with the name of its picture in the emoji package. */
const emojiSources = JSON.parse(readFileSync(new URL('../Tillbox/shell/emoji/emoji.json', import.meta.url), 'utf8'))

const drawn = new Map()

/** Draws the picture of an emoji as a PNG. */
function draw(name) {
  if (!drawn.has(name)) {
    const svg = readFileSync(require.resolve(`@twemoji/svg/${emojiSources[name]}.svg`), 'utf8')
    drawn.set(name, new Resvg(svg, { fitTo: { mode: 'width', value: SIZE } }).render().asPng())
  }
  return drawn.get(name)
}

/** Provides the wallet's emoji pictures as `emoji/<name>.png` beside its index page. */
export function emojiPictures() {
  let isWallet = false
  return {
    name: 'emoji-pictures',
    configResolved(config) {
      isWallet = config.root.endsWith('Tillbox')
    },
    configureServer(server) {
      server.middlewares.use('/Tillbox/emoji', (request, response, next) => {
        const name = decodeURIComponent(request.url ?? '').match(/^\/([\w-]+)\.png$/)?.[1]
        if (!name || !Object.hasOwn(emojiSources, name)) return next()
        response.setHeader('Content-Type', 'image/png')
        response.end(draw(name))
      })
    },
    generateBundle() {
      if (!isWallet) return
      for (const name of Object.keys(emojiSources)) {
        this.emitFile({ type: 'asset', fileName: `emoji/${name}.png`, source: draw(name) })
      }
    },
  }
}
