import { createGuards } from '#common'
import { host } from '#shell/host'

/** Payments here use balances in the app, not the host's wallet, so they don't require a wallet backup. */
export const { confirmed } = createGuards(host)
