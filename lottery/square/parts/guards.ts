import { createGuards } from '#common'
import { host } from '#shell/host'

/** The square pays from the assets in the app, so it asks for no backup of the wallet. */
export const { confirmed } = createGuards(host)
