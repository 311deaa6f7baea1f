import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import dayjs from 'dayjs'
import { emojiPictures } from './emoji.js'

export const root = fileURLToPath(new URL('..', import.meta.url))

export const pageSets = ['Tillbox', 'redpacket', 'lottery', 'zurnswap', 'city', 'invitation']

/** Replaces Vant's icon font by the few of its icons that are in use. */
const ownKitIcons = {
  name: 'own-kit-icons',
  enforce: 'pre',
  resolveId(source) {
    if (source.endsWith('/icon/index.css')) return `${root}common/theme/vantIcons.css`
  },
}

/** The configuration that the development server and the builds share. */
export const pageConfig = {
  plugins: [ownKitIcons, vue(), emojiPictures()],
  // The import aliases of `tsconfig.json`. The alias `#shell` isn't among them, because each page set defines it in its own
  // `package.json`.
  resolve: { alias: Object.fromEntries(['common', 'simulator', ...pageSets].map((name) => [`#${name}`, root + name])) },
  define: {
    __BUILD_TIME__: JSON.stringify(dayjs().format('YYYY/MM/DD HH:mm:ss')),
    __VUE_OPTIONS_API__: 'false',
  },
}
