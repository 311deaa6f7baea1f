/*
 * Merges the Malay texts of the City pages and the ones shared with the wallet into a single
 * object, and has the compiler check the result against `Messages`.
 */
import type { Messages } from '../messages'
import application from './application'
import base from './base'
import community from './community'
import groupUpgrade from './groupUpgrade'
import rights from './rights'
import sentences from './sentences'

/**
 * Order matters: when two parts have the same top-level key, the later one wins, so `base` comes
 * first and City's own texts can replace the shared ones. The merge is shallow. If two parts both
 * had a `chat` object, the later one would replace the earlier one whole, and texts found only in
 * the earlier one would be lost.
 */
export default {
  ...base,
  ...application,
  ...rights,
  ...groupUpgrade,
  ...community,
  ...sentences,
} satisfies Messages
