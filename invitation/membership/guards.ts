import { createGuards } from '#common'
import { host } from '#shell/host'

/**
 * The guard that asks the host for the user's confirmation. The wallet signs none of these payments, so they need no guard
 * for its backup.
 */
export const { confirmed } = createGuards(host)
