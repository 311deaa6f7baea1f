import { phoneUsers, type PhoneUser } from '../people'

/** How the server behaves, with the words that the phone's panel shows. */
export const serverStates = {
  normal: 'Normal',
  slow: 'Slow (2.5 s)',
  refusing: 'Refuses every call',
  expired: 'Session expired',
  empty: 'Answers without a result',
  lost: 'Does the work, loses the reply',
  down: 'Down',
}
export type ServerState = keyof typeof serverStates

/**
 * What the server knows for one session token. Times in it are milliseconds since 1970, so that `passDay` finds them;
 * ids and amounts are texts or small numbers.
 */
export interface World {
  readonly user: PhoneUser
  server: ServerState
  banned: boolean
  /** The next reply hands out a renewed session token. */
  renewToken: boolean
  readonly slices: Record<string, unknown>
  readonly lastIds: Record<string, number>
  /** What waits to happen, by name: `later` of `live.ts`. */
  readonly timers: Map<string, NodeJS.Timeout>
}

type Seed<State> = (world: World) => State

const seeds = new Map<string, Seed<unknown>>()

/**
 * A feature's part of every world, made by `seed` when the world begins. The name is the feature's own; the state
 * outlives an edit of the file, until the world is reset.
 */
export function slice<State>(name: string, seed: Seed<State>): (world: World) => State {
  seeds.set(name, seed)
  return (world) => {
    if (!(name in world.slices)) world.slices[name] = seed(world)
    // Nothing but this seed fills the name.
    return world.slices[name] as State
  }
}

const worlds = new Map<string, World>()

/** A token names its user and, so that browser tests can run side by side, a world: `session-10086421-main`. */
const tokenForm = /^session-(\w+)-([\w-]+?)(~\d+)?$/

function begin(user: PhoneUser): World {
  const world: World = {
    user,
    server: 'normal',
    banned: false,
    renewToken: false,
    slices: {},
    lastIds: {},
    timers: new Map(),
  }
  for (const [name, seed] of seeds) {
    if (!(name in world.slices)) world.slices[name] = seed(world)
  }
  return world
}

/** The user and the name of the world that a session token stands for. */
function read(token: string | null) {
  const [, uid, name] = tokenForm.exec(token ?? '') ?? []
  const user = phoneUsers.find((one) => one.uid === uid)
  return user && { user, key: `${uid}-${name}` }
}

/** The world of a session token, begun on its first use. None for a token that no session has. */
export function worldOf(token: string | null): World | undefined {
  const session = read(token)
  if (!session) return undefined
  const world = worlds.get(session.key) ?? begin(session.user)
  worlds.set(session.key, world)
  return world
}

/** False once the world has been reset: a request that was on its way may still hold it. */
export const isCurrent = (world: World) => [...worlds.values()].includes(world)

/** Goes back to the first records. How the server behaves and whether the user is banned stays. */
export function resetWorld(token: string | null) {
  const session = read(token)
  const old = session && worlds.get(session.key)
  if (!old) return
  old.timers.forEach(clearTimeout)
  const { server, banned } = old
  worlds.set(session.key, Object.assign(begin(session.user), { server, banned }))
}

/** Another token for the same session. */
export function renewed(token: string): string {
  const [session, count] = token.split('~')
  return `${session}~${Number(count ?? 1) + 1}`
}

/** The next id for records of this kind: 1001, 1002 … */
export function nextId(world: World, kind: string): number {
  const id = (world.lastIds[kind] ?? 1000) + 1
  world.lastIds[kind] = id
  return id
}
