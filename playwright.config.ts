import { defineConfig } from '@playwright/test'

const port = process.env.PORT ?? '5173'

/** Browser tests open the built pages, which the development server serves under /built/. */
export default defineConfig({
  testMatch: '**/*.browser.ts',
  timeout: 60_000,
  fullyParallel: true,
  // The browser itself crashes occasionally, about once in some thousand pages.
  retries: process.env.CI ? 1 : 0,
  workers: '50%',
  reporter: 'list',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    launchOptions: { executablePath: process.env.CHROMIUM },
  },
  webServer: {
    command: 'node scripts/run.js start',
    url: `http://localhost:${port}`,
    reuseExistingServer: !process.env.CI,
    env: { PORT: port },
  },
})
