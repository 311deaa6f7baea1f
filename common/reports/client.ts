import * as Sentry from '@sentry/vue'
import type { App } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
import { makeCleanTransport } from './cleanTransport'
import { isNoise } from './isNoise'
import type { EarlyEvent, ReportOptions } from './options'

export function startClient(app: App, router: Router, options: ReportOptions, early: EarlyEvent[]) {
  void options.debugConsole?.().then(({ default: Console }) => new Console())

  /** Tells the client of a page, as the router will of later ones: it names traces and errors by it. */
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
      // Recordings reach the transport as text, which it packs once it has cleaned them.
      Sentry.replayIntegration({ useCompression: false }),
    ],
    sampleRate: 0.1,
    tracesSampleRate: 0.1,
    replaysSessionSampleRate: 0.1,
    replaysOnErrorSampleRate: 0.1,
    ignoreErrors: ['pluginList', 'deactivate is not defined', 'ResizeObserver loop limit exceeded'],
    beforeSend: (event) => (isNoise(event.exception?.values?.[0]) ? null : event),
    // Never the session token, which travels in headers, nor what people type and do with their money:
    // what these settings let pass, the transport takes out.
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
