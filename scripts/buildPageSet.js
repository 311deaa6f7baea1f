import legacy from '@vitejs/plugin-legacy'
import { build } from 'vite'
import { pageConfig, root } from './pageSets.js'

/** Builds the page set named on the command line so that it works from any folder of any host, in old web views too. */
const name = process.argv[2]

/**
 * What several pages use travels in one file beside the entry: a page then needs one more file, not twenty, each with
 * its own way through the mobile network.
 */
const oneSharedFile = {
  codeSplitting: { groups: [{ name: 'shared', minShareCount: 3, test: (id) => !id.includes('/locales/') }] },
}

await build({
  ...pageConfig,
  configFile: false,
  root: root + name,
  base: './',
  envDir: root,
  logLevel: 'error',
  plugins: [...pageConfig.plugins, legacy({ targets: ['chrome >= 49', 'ios >= 10'] })],
  build: {
    outDir: `${root}dist/${name}`,
    emptyOutDir: true,
    assetsInlineLimit: 2048,
    rolldownOptions: { output: oneSharedFile },
  },
})
