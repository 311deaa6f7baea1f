import { createGuards, isMe } from '#common'
import { host } from '#shell/host'
import type { CityIntro } from './requests'

export const { backedUp, confirmed } = createGuards(host)

/** Nobody does until the server has said so. */
export const managesCity = (intro: CityIntro | undefined) => Boolean(intro?.isManager) || isMe(intro?.userId)
