import { phoneUsers, type PhoneUser } from '../people'

/** How the server can behave, with the texts that the panel shows. */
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
 * All data that the server holds for one session. Store times as milliseconds since 1970, and ids and amounts as texts
 * or small numbers: `passDay` takes every number in the range of recent times for a time.
 */
export interface World {
  readonly user: PhoneUser
  server: ServerState
  banned: boolean
  /** Whether the next reply brings a renewed session token. */
  renewToken: boolean
  readonly slices: Record<string, unknown>
  readonly lastIds: Record<string, number>
  /** Waiting timers by name. `later` in `live.ts` starts them. */
  readonly timers: Map<string, NodeJS.Timeout>
}

type Seed<State> = (world: World) => State

const seeds = new Map<string, Seed<unknown>>()

/**
 * Defines a feature's part of every world. `seed` creates it when the world begins. The name must be unique. The data
 * survives edits of the file until the world is reset.
 */
export function slice<State>(name: string, seed: Seed<State>): (world: World) => State {
  seeds.set(name, seed)
  return (world) => {
    if (!(name in world.slices)) world.slices[name] = seed(world)
    // The cast is safe: only this seed writes to this name.
    return world.slices[name] as State
  }
}

const worlds = new Map<string, World>()

/**
 * A session token contains a user id and any name, such as `session-10086421-main`. Each name is a world of its own, so
 * that browser tests can run side by side.
 */
const tokenPattern = /^session-(\w+)-([\w-]+?)(~\d+)?$/

function createWorld(user: PhoneUser): World {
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

/** Returns the user and the key of the world for a session token. Undefined if the token is invalid. */
function parseToken(token: string | null) {
  const [, uid, name] = tokenPattern.exec(token ?? '') ?? []
  const user = phoneUsers.find((one) => one.uid === uid)
  return user && { user, key: `${uid}-${name}` }
}

/** Returns the world of a session token, and creates it at the first use. Undefined if the token is invalid. */
export function worldOf(token: string | null): World | undefined {
  const session = parseToken(token)
  if (!session) return undefined
  const world = worlds.get(session.key) ?? createWorld(session.user)
  worlds.set(session.key, world)
  return world
}

/** Returns false if a reset has replaced this world. Requests that began before the reset still use the old world. */
export const isCurrent = (world: World) => [...worlds.values()].includes(world)

/**
 * Restores the records that the world began with. The server's behaviour stays as it is, and a banned user stays
 * banned.
 */
export function resetWorld(token: string | null) {
  const session = parseToken(token)
  const old = session && worlds.get(session.key)
  if (!old) return
  old.timers.forEach(clearTimeout)
  const { server, banned } = old
  worlds.set(session.key, Object.assign(createWorld(session.user), { server, banned }))
}

/** Returns a new token for the same session. */
export function renewedTokenOf(token: string): string {
  const [session, count] = token.split('~')
  return `${session}~${Number(count ?? 1) + 1}`
}

/** Returns the next id for this kind of records: 1001, 1002 … */
export function nextId(world: World, kind: string): number {
  const id = (world.lastIds[kind] ?? 1000) + 1
  world.lastIds[kind] = id
  return id
}
