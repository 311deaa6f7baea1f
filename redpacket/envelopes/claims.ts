import { shallowReactive } from 'vue'
import type { Id } from '#common'

const claimed = shallowReactive(new Set<string>())

export const noteClaim = (redPacketId: Id) => void claimed.add(String(redPacketId))

/**
 * Whether the user has claimed a share of this envelope since these pages were loaded. For some seconds after a claim,
 * the server may still return the envelope as unclaimed.
 */
export const hasClaimed = (redPacketId: unknown) => claimed.has(String(redPacketId))
