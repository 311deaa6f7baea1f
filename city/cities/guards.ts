import { createGuards, isMe } from '#common'
import { host } from '#shell/host'
import type { CityIntro } from './requests'

export const { backedUp, confirmed } = createGuards(host)

/** Whether the user manages the City. False until the server has answered. */
export const managesCity = (intro: CityIntro | undefined) => Boolean(intro?.isManager) || isMe(intro?.userId)
