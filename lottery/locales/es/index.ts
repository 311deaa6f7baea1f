/*
 * Merges five Spanish tables into one; for a duplicate key, the later spread wins.
 */
import type { Messages } from '../messages'
import lucky3 from './lucky3'
import rewards from './rewards'
import shared from './shared'
import spare from './spare'
import tickets from './tickets'

export default { ...shared, ...tickets, ...lucky3, ...rewards, ...spare } satisfies Messages
