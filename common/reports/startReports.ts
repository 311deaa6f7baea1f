import type { App } from 'vue'
import type { Router } from 'vue-router'
import type { EarlyEvent, ReportOptions } from './options'

/** The error-report client loads after the first screen; pages and errors that come earlier are kept for it. */
export function startReports(app: App, router: Router, options: ReportOptions) {
  // Said so that the build sees it: a deployment without reports doesn't carry their client.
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
  // A report that can't be sent must never trouble the user.
  void router.isReady().then(() => setTimeout(() => void load().catch(() => {}), 1000))
}
