import { createGuards } from '#common'
import { host } from '#shell/host'

/** The host's confirmation. The wallet signs none of these payments, so there is no guard for its backup. */
export const { confirmed } = createGuards(host)
