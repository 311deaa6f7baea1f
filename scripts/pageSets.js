import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import dayjs from 'dayjs'
import { emojiPictures } from './emoji.js'

export const root = fileURLToPath(new URL('..', import.meta.url))

export const pageSets = ['Tillbox', 'redpacket', 'lottery', 'zurnswap', 'city', 'invitation']

/**
 * Fails the build if the plugin's hook has found nothing to do. The plugins here rely on names inside the bundler and the
 * kit of controls, so after an upgrade their work could be missing without a word.
 */
export function neverIdle(hook, plugin) {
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

/** Replaces the icon font of the kit of controls by the few icons that its controls show. */
const ownKitIcons = neverIdle('resolveId', {
  name: 'own-kit-icons',
  enforce: 'pre',
  resolveId(source) {
    if (source.endsWith('/icon/index.css')) return `${root}common/theme/vantIcons.css`
  },
})

/** What serving and building the pages have in common. */
export const pageConfig = {
  plugins: [ownKitIcons, vue(), emojiPictures()],
  // The fixed names of `tsconfig.json`. `#shell` is each page set's own, by its `package.json`.
  resolve: { alias: Object.fromEntries(['common', 'simulator', ...pageSets].map((name) => [`#${name}`, root + name])) },
  define: {
    __BUILD_TIME__: JSON.stringify(dayjs().format('YYYY/MM/DD HH:mm:ss')),
    __VUE_OPTIONS_API__: 'false',
  },
}
