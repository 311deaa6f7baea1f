import legacy from '@vitejs/plugin-legacy'
import { build } from 'vite'
import { pageConfig, root } from './pageSets.js'

/** Builds the page set named on the command line so that it works from any folder of any host, in old web views too. */
const [, , name, flag] = process.argv
/** `--quick` leaves out the build for old web views, which takes most of the time. */
const oldWebViews = flag === '--quick' ? [] : legacy({ targets: ['chrome >= 49', 'ios >= 10'] })

/** What runs first, while the rest is still on its way: the dialogue with the host, and the tables that it needs. */
const startModules = [
  'common/host/',
  'common/start/(askHost|preload|deepLinks|inTime)',
  'shell/(answers|host|deepLinks|routes)',
  'locales/tables',
  'preload-helper',
]

/**
 * What several pages use travels in few files: a page then needs one or two more, not twenty, each with its own way
 * through the mobile network.
 */
const chunks = {
  codeSplitting: {
    groups: [
      { name: 'start', test: new RegExp(startModules.join('|')), priority: 2 },
      { name: 'shared', test: /common\/|node_modules\/|\/shell\//, minShareCount: 2, priority: 1 },
      { name: 'features', test: (id) => !id.includes('/locales/'), minShareCount: 4 },
    ],
  },
}

/** Has the browser fetch the app's code and styles together with the entry, which imports them only as it runs. */
const appBesideEntry = {
  name: 'app-beside-entry',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const app = Object.values(bundle ?? {}).find((file) => file.facadeModuleId?.endsWith('/shell/app.ts'))
      if (!app) return
      const scripts = new Set()
      const addWithImports = (name) => {
        if (scripts.has(name)) return
        scripts.add(name)
        bundle[name].imports.forEach(addWithImports)
      }
      addWithImports(app.fileName)
      const styles = new Set([...scripts].flatMap((name) => [...bundle[name].viteMetadata.importedCss]))
      const link = (rel) => (name) => ({
        tag: 'link',
        attrs: { rel, crossorigin: true, href: `./${name}` },
        injectTo: 'head',
      })
      const isMissing = ({ attrs }) => !html.includes(attrs.href)
      return [...[...scripts].map(link('modulepreload')), ...[...styles].map(link('stylesheet'))].filter(isMissing)
    },
  },
}

await build({
  ...pageConfig,
  configFile: false,
  root: root + name,
  base: './',
  envDir: root,
  logLevel: 'error',
  plugins: [...pageConfig.plugins, appBesideEntry, oldWebViews],
  build: {
    outDir: `${root}dist/${name}`,
    emptyOutDir: true,
    assetsInlineLimit: 2048,
    rolldownOptions: { output: chunks },
  },
})
