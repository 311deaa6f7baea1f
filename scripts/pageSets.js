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
  resolve: {
    // Our texts need no compiler for message syntax.
    alias: { 'vue-i18n': 'vue-i18n/dist/vue-i18n.runtime.mjs' },
  },
  define: {
    __BUILD_TIME__: JSON.stringify(dayjs().format('YYYY/MM/DD HH:mm:ss')),
    __VUE_OPTIONS_API__: 'false',
    __VUE_I18N_FULL_INSTALL__: 'false',
    __VUE_I18N_LEGACY_API__: 'false',
    __INTLIFY_DROP_MESSAGE_COMPILER__: 'true',
    __INTLIFY_PROD_DEVTOOLS__: 'false',
  },
}
