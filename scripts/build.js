import { rmSync } from 'node:fs'
import legacy from '@vitejs/plugin-legacy'
import { build } from 'vite'
import { buildEditor } from '../editor/build.js'
import { pageConfig, pageSets, root } from './pageSets.js'

/** Builds one page set so that it works from any folder of any host, in old web views too. */
function buildPageSet(name, outDir) {
  return build({
    ...pageConfig,
    configFile: false,
    root: root + name,
    base: './',
    envDir: root,
    logLevel: 'warn',
    plugins: [...pageConfig.plugins, legacy({ targets: ['chrome >= 49', 'ios >= 10'] })],
    build: { outDir, emptyOutDir: true, assetsInlineLimit: 2048 },
  })
}

export default async function run() {
  const dist = `${root}dist`
  rmSync(dist, { recursive: true, force: true })
  for (const name of pageSets) {
    await buildPageSet(name, `${dist}/${name}`)
    console.log(`built ${name}`)
  }
  await buildEditor(`${dist}/editor`)
  console.log('built editor')
}
