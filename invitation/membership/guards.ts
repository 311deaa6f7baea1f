import { createGuards } from '#common'
import { host } from '#shell/host'

/** Nothing here is signed by the wallet, so its backup doesn't matter. */
export const { confirmed } = createGuards(host)
