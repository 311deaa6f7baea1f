import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import dayjs from 'dayjs'
import { emojiPictures } from './emoji.js'

export const root = fileURLToPath(new URL('..', import.meta.url))

export const pageSets = ['Tillbox', 'redpacket', 'lottery', 'zurnswap', 'city', 'invitation']

/** Replaces the icon font of the kit of controls by the few icons that its controls show. */
const ownKitIcons = {
  name: 'own-kit-icons',
  enforce: 'pre',
  resolveId(source) {
    if (source.endsWith('/icon/index.css')) return `${root}common/theme/vantIcons.css`
  },
}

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
