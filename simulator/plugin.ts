import { readFile } from 'node:fs/promises'
import { Server as HttpServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { extname, resolve, sep } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import type { Connect, HtmlTagDescriptor, Plugin, ViteDevServer } from 'vite'
import { rerouteScript, walletRerouteScript } from './stream/reroute.ts'
import { serveStream } from './stream/serveStream.ts'

/**
 * Runs in each page set before its own scripts. If the simulated phone has opened the page, this installs the host
 * object. Reading `parent.yaroPhone` throws if a page of another origin has embedded the page set, and `try` ignores
 * that.
 */
const installHostScript = 'try { if (parent !== window) parent.yaroPhone?.install(window) } catch {}'

const isPageSet = (path: string) => /^\/\w+\/index\.html$/.test(path) && !path.startsWith('/simulator/')

const contentTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}
const isText = (type: string) => /^text|json|svg/.test(type)

/**
 * Built pages are served with the content security policy from `README.md`. It would block the script that installs the
 * phone, so the policy and the script get this nonce. Real web hosts don't need one.
 */
const NONCE = 'phone'
const policy =
  "default-src 'self' https: wss: data: blob:; " +
  `script-src 'self' 'nonce-${NONCE}'; style-src 'self' 'unsafe-inline'; base-uri 'self'`

/** Serves the built pages as a web server would, with compression, but never from a cache. */
async function sendBuilt(folder: string, script: string, request: IncomingMessage, response: ServerResponse) {
  const path = decodeURIComponent(new URL(request.url ?? '/', 'http://phone').pathname)
  const file = resolve(folder, `.${path}`)
  const type = contentTypes[extname(file)] ?? 'application/octet-stream'
  const content = file.startsWith(folder + sep) ? await readFile(file).catch(() => undefined) : undefined
  if (!content) {
    response.writeHead(404).end()
    return
  }
  const body = isPageSet(path)
    ? Buffer.from(
        String(content).replace(/<head[^>]*>/, (head) => `${head}<script nonce="${NONCE}">${script}</script>`),
      )
    : content
  const zip = isText(type) && /\bgzip\b/.test(String(request.headers['accept-encoding']))
  response
    .writeHead(200, {
      'content-type': type,
      'cache-control': 'no-store',
      'content-security-policy': policy,
      'access-control-allow-origin': '*',
      ...(zip && { 'content-encoding': 'gzip' }),
    })
    .end(zip ? gzipSync(body) : body)
}

const loadServer = (vite: ViteDevServer) =>
  vite.ssrLoadModule('/simulator/server/index.ts') as Promise<typeof import('./server')>

async function webRequest(request: IncomingMessage, url: string): Promise<Request> {
  const { method } = request
  const headers = Object.entries(request.headers).map(([name, value]): [string, string] => [name, String(value)])
  return new Request(url, { method, headers, body: method === 'GET' ? undefined : await buffer(request) })
}

async function sendReply(reply: Response, response: ServerResponse) {
  if (reply.type === 'error') {
    response.destroy()
    return
  }
  response.writeHead(reply.status, Object.fromEntries(reply.headers)).end(Buffer.from(await reply.arrayBuffer()))
}

/**
 * Passes requests to the simulated server. After an edit, the next request runs the new code, with the same records.
 */
const serveApi =
  (vite: ViteDevServer): Connect.SimpleHandleFunction =>
  async (request, response) => {
    response.setHeader('access-control-allow-origin', '*')
    response.setHeader('access-control-expose-headers', 'authtoken')
    response.setHeader('cache-control', 'no-store')
    if (request.method === 'OPTIONS') {
      response.setHeader('access-control-allow-methods', 'GET, POST')
      response.setHeader('access-control-allow-headers', request.headers['access-control-request-headers'] ?? '*')
      response.setHeader('access-control-max-age', '600')
      response.writeHead(204).end()
      return
    }
    try {
      const { answer } = await loadServer(vite)
      const base = `http://${request.headers.host}/api`
      await sendReply(await answer(await webRequest(request, base + request.url), base), response)
    } catch (error) {
      // The page was closed before it had sent the whole request.
      if (request.errored) return
      if (error instanceof Error) vite.ssrFixStacktrace(error)
      vite.config.logger.error(
        `The simulated server failed at ${request.url}\n${error instanceof Error ? error.stack : error}`,
      )
      response
        .writeHead(500, { 'content-type': 'application/json' })
        .end(JSON.stringify({ code: 500, message: 'The simulated server failed; its terminal says why' }))
    }
  }

/**
 * Simulates the host app and the platform server on the project's development server: `/` is the phone, `/api` the
 * server, `/stream` its live channel, and `/built` serves the built pages.
 */
export default function simulator(): Plugin {
  let pageScript = ''
  return {
    name: 'simulator',
    apply: 'serve',

    // The simulated server sets its own CORS headers. It accepts pages of any origin.
    config: () => ({ server: { cors: false } }),

    configureServer(vite) {
      const { env } = vite.config
      pageScript = [
        rerouteScript(env.VITE_API_HOST),
        walletRerouteScript(env.VITE_WALLET_HOST),
        installHostScript,
      ].join('\n')
      if (vite.httpServer instanceof HttpServer) {
        serveStream(vite.httpServer, async () => (await loadServer(vite)).broker, console.error)
      }
      vite.middlewares.use('/api', serveApi(vite))
      const built = resolve(vite.config.root, 'dist')
      vite.middlewares.use(
        '/built',
        (request, response, next) => void sendBuilt(built, pageScript, request, response).catch(next),
      )
      vite.middlewares.use((request, _response, next) => {
        request.url = request.url?.replace(/^\/(?=\?|$)/, '/simulator/index.html')
        next()
      })
    },

    transformIndexHtml: {
      order: 'post',
      handler: (_html, { path }): HtmlTagDescriptor[] =>
        isPageSet(path) ? [{ tag: 'script', children: pageScript, injectTo: 'head-prepend' }] : [],
    },
  }
}
