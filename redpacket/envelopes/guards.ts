/*
 * Builds the guards for envelopes from one set bound to the host, with a ban check for the
 * envelopes subtype.
 */
import { createGuards } from '#common'
import { host } from '#shell/host'
import { BanSubType } from './codes'
import { userBanSubDetail } from './requests'

const guards = createGuards(host)

export const { backedUp, confirmed, confirmedOr } = guards

export const notBanned = guards.notBannedBy(() => userBanSubDetail({ banType: 4, subType: BanSubType.envelopes }))
