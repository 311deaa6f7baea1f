/*
 * Builds a page set's Vue app from its root component and shell, and starts reports and tap
 * handling before the first render.
 */
import '../theme/tokens.css'
import '../theme/base.css'
import '../theme/vant.css'
import { createApp, type Component } from 'vue'
import { guardTaps } from '../action/guardTaps'
import { watchTaps } from '../action/haste'
import { noteReturns } from '../action/payments'
import { pinia } from '../pinia'
import type { ReportOptions } from '../reports/options'
import { startReports } from '../reports/startReports'
import { shellKey, type Shell } from '../shell'

export interface PageSetApp {
  App: Component
  shell: Shell
  reports: ReportOptions
}

/** Creates the Vue app of a page set and mounts it. */
export function mountPageSet({ App, shell, reports }: PageSetApp) {
  const app = createApp(App)
  const { router } = shell.navigation
  startReports(app, router, reports)
  guardTaps()
  watchTaps()
  noteReturns()
  // Plugins and the shell are registered before `mount`, because components may inject them during
  // the first render. `mount` returns the root component instance, not the app, so it has to end
  // the chain.
  app.use(pinia).use(router).provide(shellKey, shell).mount('#app')
}
