import { createGuards } from '#common'
import { host } from '#shell/host'

/**
 * The guard that asks the host for the user's confirmation. The guard `backedUp` isn't needed here, because the wallet
 * signs none of these payments.
 */
export const { confirmed } = createGuards(host)
