import type { Card } from '../cards'
import { slice, type World } from './world'

export interface ChatMessage extends Card {
  /** The sender's uid. */
  from: string
}

/** The phone's one chat, the oldest message first. */
export const chatOf = slice('chat', (): ChatMessage[] => [])

export const postToChat = (world: World, message: ChatMessage) => void chatOf(world).push(message)
