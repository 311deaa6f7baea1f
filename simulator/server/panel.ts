/*
 * Carries out the panel's tasks on one world: changing its state, resetting it, chatting, pressing
 * operator buttons and calling chain handlers. `answerPanel` picks the task from the path and
 * looks up buttons and handlers in the features. `view` describes the result by button labels
 * alone, since functions can't be sent as JSON. Errors thrown here reach the panel as a note with
 * status 400.
 */
import type { HandlerName } from '#common/host/handlers'
import { chatOf, postToChat, type ChatMessage } from './chat'
import type { Feature } from './endpoint'
import { notifyFeatures, subscriptionsOf } from './live'
import { passDay } from './time'
import { resetWorld, worldOf, type ServerState, type World } from './world'

/** What the phone's panel and browser tests can do to a world, under `/api/__phone/`. */

export interface WorldView {
  server: ServerState
  banned: boolean
  /** The labels of the operator buttons by feature: `Tillbox/withdraw`, or `session` for a feature of all page sets. */
  operator: Record<string, string[]>
}

type Features = Record<string, Feature>

function letDayPass(world: World, features: Features) {
  // Ageing comes first. Otherwise the records that `daily` adds would be moved back a day too.
  passDay(world)
  for (const { daily } of Object.values(features)) daily?.(world)
}

const operatorsOf = (features: Features): Record<string, NonNullable<Feature['operator']>> => ({
  ...Object.fromEntries(Object.entries(features).map(([name, { operator = {} }]) => [name, operator])),
  time: { 'Let a day pass': (world) => letDayPass(world, features) },
})

const view = ({ server, banned }: World, features: Features): WorldView => ({
  server,
  banned,
  operator: Object.fromEntries(
    Object.entries(operatorsOf(features))
      .map(([name, actions]): [string, string[]] => [name, Object.keys(actions)])
      .filter(([, names]) => names.length > 0),
  ),
})

export function answerPanel(world: World, token: string | null, path: string, body: unknown, features: Features) {
  const [, task, name = ''] = path.split('/')
  switch (task) {
    case 'world': {
      // A field that isn't sent keeps its value, so an empty body just reads the state.
      const { server = world.server, banned = world.banned } = body as Partial<WorldView>
      return view(Object.assign(world, { server, banned }), features)
    }
    case 'reset': {
      resetWorld(token)
      // `resetWorld` puts a new object in place of `world`. Connected pages don't subscribe again,
      // so the features are told of the existing subscriptions once more.
      const fresh = worldOf(token) ?? world
      for (const destination of subscriptionsOf(fresh)) notifyFeatures(features, fresh, destination)
      return view(fresh, features)
    }
    case 'chat':
      if (name === 'post') postToChat(world, body as ChatMessage)
      return chatOf(world)
    case 'subscriptions':
      return subscriptionsOf(world)
    case 'operator': {
      const button = String(body)
      // The first feature with this label wins, so labels must differ between features.
      const action = Object.values(operatorsOf(features)).find((actions) => button in actions)?.[button]
      if (!action) throw new RangeError(`There is no button "${button}"`)
      return { note: action(world) ?? '' }
    }
    case 'chain': {
      const answer = Object.values(features).find(({ chain }) => chain && name in chain)?.chain?.[name as HandlerName]
      return answer ? { answer: answer(world, body as never) } : {}
    }
    default:
      throw new RangeError(`The panel has no ${path}`)
  }
}
