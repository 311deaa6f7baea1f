import * as Sentry from '@sentry/vue'
import type { App } from 'vue'
import type { Router } from 'vue-router'
import { isNoise } from './isNoise'
import type { ReportOptions } from './options'

export function startClient(app: App, router: Router, options: ReportOptions, early: unknown[]) {
  void options.debugConsole?.().then(({ default: Console }) => new Console())

  Sentry.init({
    app,
    dsn: options.endpoint,
    integrations: [Sentry.browserTracingIntegration({ router }), Sentry.replayIntegration()],
    sampleRate: 0.1,
    tracesSampleRate: 0.1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 0.1,
    ignoreErrors: ['pluginList', 'deactivate is not defined', 'ResizeObserver loop limit exceeded'],
    beforeSend: (event) => (isNoise(event.exception?.values?.[0]) ? null : event),
    // never the session token, which travels in headers, nor what people do with their money
    dataCollection: {
      userInfo: options.personalData ?? false,
      cookies: false,
      httpHeaders: false,
      httpBodies: [],
      urlQueryParams: false,
    },
  })
  for (const error of early) Sentry.captureException(error)
}
