import type { Card } from '../cards'
import { slice, type World } from './world'

export interface ChatMessage extends Card {
  /** The sender's uid. */
  from: string
}

/** The messages of the phone's only chat, oldest first. */
export const chatOf = slice('chat', (): ChatMessage[] => [])

export const postToChat = (world: World, message: ChatMessage) => void chatOf(world).push(message)
