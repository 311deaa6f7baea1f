import { defineConfig } from 'vitest/config'
import { pageConfig } from './scripts/pageSets.js'
import simulator from './simulator/plugin.ts'

/** The development server, with the simulated phone and the page sets, and the unit tests. */
export default defineConfig({
  ...pageConfig,
  cacheDir: '.cache/vite',
  appType: 'mpa',
  plugins: [...pageConfig.plugins, simulator()],
  server: { port: Number(process.env.PORT ?? 5173) },
  test: {
    testTimeout: 30_000,
    environment: 'happy-dom',
    server: { deps: { inline: ['vant'] } },
    include: ['**/*.test.ts'],
    exclude: ['node_modules/**', 'dist/**'],
  },
})
