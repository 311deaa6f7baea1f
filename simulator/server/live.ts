import { peers, type Broker } from '../stream/serveStream'
import type { Feature } from './endpoint'
import { isCurrent, worldOf, type World } from './world'

/** The live channel and timers, for use in features. Notices reach only the pages of their own world. */

const peersOf = (world: World) => [...peers].filter(({ token }) => worldOf(token) === world)

/** The destinations that the pages of a world listen to. One entry for each subscription. */
export const subscriptionsOf = (world: World) => peersOf(world).flatMap((peer) => [...peer.subscriptions.values()])

export const isListening = (world: World, destination: string) => subscriptionsOf(world).includes(destination)

/** Sends a notice to all pages that listen now. Store your changes first: pages may request them at once. */
export function push<Notice>(world: World, destination: string, notice: Notice) {
  for (const peer of peersOf(world)) {
    for (const [id, subscribed] of peer.subscriptions) {
      if (subscribed === destination) peer.send(id, destination, JSON.stringify(notice))
    }
  }
}

/**
 * Sends a notice to a queue of the user. `queue` is the destination without the part that names the user, such as
 * `/queue/bet/round/draw`.
 */
export function pushToUser<Notice>(world: World, queue: string, notice: Notice) {
  push(world, `/users/${world.user.uid}${queue}`, notice)
}

/** Runs `work` after `ms`, unless the world is reset before. Replaces a waiting timer with the same name. */
export function later(world: World, name: string, ms: number, work: () => void) {
  cancel(world, name)
  const timer = setTimeout(() => {
    world.timers.delete(name)
    try {
      if (isCurrent(world)) work()
    } catch (error) {
      // An uncaught error in a timer would stop the development server.
      console.error(`The simulated server's timer "${name}" failed`, error)
    }
  }, ms)
  world.timers.set(name, timer.unref())
}

export function cancel(world: World, name: string) {
  clearTimeout(world.timers.get(name))
  world.timers.delete(name)
}

/**
 * Buttons in the panel for the live channel. Each page set that uses the channel exports them as a feature of its own,
 * so that the panel shows them with this page set.
 */
export const channelDesk: Feature = {
  endpoints: [],
  operator: {
    'Drop the connection': (world) => {
      const dropped = peersOf(world)
      dropped.forEach((peer) => peer.drop())
      return dropped.length > 0 ? 'The page connects again in 3 s' : 'No page is connected'
    },
  },
}

export function notifyFeatures(features: Record<string, Feature>, world: World, destination: string) {
  for (const { onListen } of Object.values(features)) onListen?.(world, destination)
}

export const createBroker = (features: Record<string, Feature>): Broker => ({
  admit(token) {
    const world = worldOf(token)
    if (!world || world.server === 'expired') return 'Please sign in.'
    return world.server === 'down' ? 'The server is down.' : undefined
  },
  subscribe(peer, id, destination) {
    const world = worldOf(peer.token)
    const isAllowed = ['/topic/', `/users/${world?.user.uid}/`].some((start) => destination.startsWith(start))
    if (!world || !isAllowed) return `No access to ${destination}`
    peer.subscriptions.set(id, destination)
    notifyFeatures(features, world, destination)
    return undefined
  },
})
