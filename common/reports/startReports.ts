import type { App } from 'vue'
import type { Router } from 'vue-router'
import type { EarlyEvent, ReportOptions } from './options'

/** Loads the error-report client after the first page. Until then, opened pages and errors are collected for it. */
export function startReports(app: App, router: Router, options: ReportOptions) {
  // The build replaces these names by their values, and leaves the client out if both are empty.
  if (!import.meta.env.VITE_REPORTS_ENDPOINT && !import.meta.env.VITE_REPORTS_ENDPOINT_2) return
  if (!options.endpoint) return
  const early: EarlyEvent[] = []
  const keep = (event: ErrorEvent | PromiseRejectionEvent) => {
    early.push({ error: 'reason' in event ? event.reason : event.error })
  }
  const stopWatching = router.afterEach((page, _from, failure) => {
    if (!failure) early.push({ page })
  })
  addEventListener('error', keep)
  addEventListener('unhandledrejection', keep)
  app.config.errorHandler = (error) => {
    early.push({ error })
    console.error(error)
  }

  const load = async () => {
    const { startClient } = await import('./client')
    stopWatching()
    removeEventListener('error', keep)
    removeEventListener('unhandledrejection', keep)
    startClient(app, router, options, early)
  }
  // Ignore failures: missing reports must not disturb the user.
  void router.isReady().then(() => setTimeout(() => void load().catch(() => {}), 1000))
}
