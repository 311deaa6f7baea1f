import * as Sentry from '@sentry/vue'
import type { App } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
import { makeCleanTransport } from './cleanTransport'
import { isNoise } from './isNoise'
import type { EarlyEvent, ReportOptions } from './options'

/** Starts the error-report client, and reports the `early` events. */
export function startClient(app: App, router: Router, options: ReportOptions, early: EarlyEvent[]) {
  void options.debugConsole?.().then(({ default: Console }) => new Console())

  /** Tells the client that a page has been opened, as the router does for later pages. Reports are named after the page. */
  let enter: (page: RouteLocationNormalized) => void = () => {}
  const heardRouter = {
    onError: router.onError,
    beforeEach(guard: (to: RouteLocationNormalized, from: RouteLocationNormalized) => void) {
      enter = (page) => guard(page, page)
      router.beforeEach(guard)
    },
  }

  Sentry.init({
    app,
    dsn: options.endpoint,
    transport: makeCleanTransport,
    integrations: [
      Sentry.browserTracingIntegration({ router: heardRouter }),
      // The transport compresses recordings itself, since it has to clean them first.
      Sentry.replayIntegration({ useCompression: false }),
    ],
    sampleRate: 0.1,
    tracesSampleRate: 0.1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 0.1,
    ignoreErrors: ['pluginList', 'deactivate is not defined', 'ResizeObserver loop limit exceeded'],
    beforeSend: (event) => (isNoise(event.exception?.values?.[0]) ? null : event),
    // Never report the session token, which is sent in headers, nor what users type and pay. The transport removes what
    // these settings leave.
    attachProps: false,
    beforeBreadcrumb: (crumb) => (crumb.category === 'console' ? null : crumb),
    dataCollection: {
      userInfo: options.personalData ?? false,
      cookies: false,
      httpHeaders: false,
      httpBodies: [],
      urlQueryParams: false,
    },
  })

  for (const event of early) {
    if ('page' in event) enter(event.page)
    else Sentry.captureException(event.error)
  }
}
