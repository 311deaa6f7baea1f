/*
 * Routes each request to the part that answers it, and wraps endpoint results as `{ code, message,
 * result }`. The endpoints are gathered from the features once, when this module loads. `answer`
 * first tries the routes that need no session, then finds the world by its token, then serves the
 * panel; only what is left goes through `replyAsChosen` to `callEndpoint`. This order keeps files,
 * wallet server, node and panel working whatever failure is chosen for the world.
 */
import { answerAsNode } from './chainNode'
import { Refusal, type Call, type Feature } from './endpoint'
import { fileOf } from './files'
import { createBroker } from './live'
import { answerPanel } from './panel'
import { answerWalletServer } from './walletServer'
import { renewedTokenOf, worldOf, type World } from './world'

/** Each file with a default export is a feature, and needs no registration. Its folder names its page set. */
const modules = import.meta.glob<{ default?: Feature }>(['./features/**/*.ts', '!./features/**/*.test.ts'], {
  eager: true,
})

/**
 * The key is the path without folder prefix and extension: `./features/Tillbox/withdraw.ts`
 * becomes `Tillbox/withdraw`. Modules without a default export are left out.
 */
const features: Record<string, Feature> = Object.fromEntries(
  Object.entries(modules).flatMap(([file, { default: feature }]) =>
    feature ? [[file.replace(/^\.\/features\/|\.ts$/g, ''), feature]] : [],
  ),
)

export const broker = createBroker(features)

const endpoints = Object.values(features).flatMap((feature) => feature.endpoints)

const keys = endpoints.map(({ method, path }) => `${method} ${path}`)
/**
 * `indexOf` gives the first position of a key, so a key at a later position is a repeat. Without
 * this check, the second endpoint would never be reached.
 */
const duplicate = keys.find((key, index) => keys.indexOf(key) !== index)
if (duplicate) throw new Error(`Two features answer ${duplicate}`)

/** Returns the endpoint for a path, and the value of its `:id`. An endpoint with exactly this path is preferred. */
function findEndpoint(method: string, path: string) {
  const candidates = endpoints.filter((endpoint) => endpoint.method === method)
  const exact = candidates.find((endpoint) => endpoint.path === path)
  if (exact) return { endpoint: exact, id: '' }
  // Only the last segment can be an id: `/media/upload/1` gives the id `1` and looks for
  // `/media/upload/:id`. A path that ends in a slash has an empty id and finds nothing.
  const slash = path.lastIndexOf('/') + 1
  const id = decodeURIComponent(path.slice(slash))
  const endpoint = candidates.find((one) => one.path === `${path.slice(0, slash)}:id`)
  return endpoint && id ? { endpoint, id } : undefined
}

async function bodyOf(request: Request): Promise<unknown> {
  const type = request.headers.get('content-type') ?? ''
  if (type.startsWith('multipart/form-data')) return request.formData()
  const text = await request.text()
  // Endpoints can read fields from the body even if the request has none.
  if (!text) return {}
  return type.startsWith('application/json') ? JSON.parse(text) : text
}

const envelope = (code: number, message: string, status = 200) => Response.json({ code, message }, { status })

async function callEndpoint(world: World, request: Request, path: string, base: string): Promise<Response> {
  const found = findEndpoint(request.method, path)
  if (!found) return envelope(404, `The simulated server has no ${request.method} ${path}`, 404)
  const { endpoint, id } = found
  const call: Call<unknown> = { body: await bodyOf(request), id, query: new URL(request.url).searchParams, base }
  try {
    const result = await endpoint.answer(world, call)
    if (result instanceof Response) return result
    return Response.json({ code: 0, message: 'success', result })
  } catch (error) {
    // A refusal is a normal reply with HTTP status 200; pages learn of it from `code`. Other
    // errors go on to the caller of `answer`.
    if (error instanceof Refusal) return envelope(error.code, error.message)
    throw error
  }
}

/** Replies in the way that was chosen in the panel: late, with an error, without a result or not at all. */
async function replyAsChosen(world: World, request: Request, path: string, base: string): Promise<Response> {
  switch (world.server) {
    case 'slow':
      await new Promise((resolve) => setTimeout(resolve, 2500))
      return callEndpoint(world, request, path, base)
    case 'refusing':
      return envelope(500100, 'The service is being maintained. Please try again later.')
    case 'expired':
      return envelope(13, 'Your session has expired. Please sign in again.')
    case 'empty':
      return envelope(0, 'success')
    case 'lost':
      // The endpoint runs and its changes stay in the world, unlike with `down`, where nothing
      // runs.
      await callEndpoint(world, request, path, base)
      return Response.error()
    case 'down':
      return Response.error()
    default:
      return callEndpoint(world, request, path, base)
  }
}

/**
 * Answers a request to the simulated platform server. `base` is the server's address as the pages see it. Returns
 * `Response.error()` if the connection should be cut instead of answered.
 */
export async function answer(request: Request, base: string): Promise<Response> {
  const path = request.url.slice(base.length).replace(/\?.*$/s, '')
  if (path.startsWith('/files/')) return fileOf(path)
  if (path.startsWith('/__wallet/')) return answerWalletServer(request, path.slice('/__wallet'.length))
  if (path === '/node/1') return answerAsNode(request)

  const token = request.headers.get('authtoken')
  const world = worldOf(token)
  if (!world) return envelope(13, 'Please sign in.')

  if (path.startsWith('/__phone/')) {
    try {
      return Response.json(answerPanel(world, token, path.slice('/__phone'.length), await bodyOf(request), features))
    } catch (error) {
      return Response.json({ note: error instanceof Error ? error.message : String(error) }, { status: 400 })
    }
  }

  const response = await replyAsChosen(world, request, path, base)
  // An error response can't take headers, so the flag stays set until a reply gets through. It is
  // then cleared, so that one reply alone brings the new token. The old token still leads to the
  // same world.
  if (token && world.renewToken && response.type !== 'error') {
    world.renewToken = false
    response.headers.set('authtoken', renewedTokenOf(token))
  }
  return response
}
