import { ofUser } from '#common/session'
import { isAnyChinese } from '#shell/format'
import { host } from '#shell/host'
import { userStore } from '#shell/userStore'
import type { UserCert } from './requests'

/** The dark colour of the header on badge pages, and of the section below it (`Showcase`). */
export const SHOWCASE_COLOUR = '#141a3c'

export const nameOf = (badge?: UserCert, chinese = isAnyChinese()) =>
  (chinese ? badge?.certName : badge?.certNameEn) ?? ''

export const pictureOf = (badge?: UserCert) => badge?.logoBg || badge?.logo

/**
 * Whether the user can share an invitation. False until the host has said who the user is: an invitation without the user's
 * code would reward nobody.
 */
export const canInvite = () => Boolean(ofUser('uid'))

/** Asks the host to share the user's invitation, decorated with these badges. */
export function inviteWith(badges: UserCert[]) {
  host.tell('badgeShareByInviteCode', {
    inviteCode: userStore().userInfo.inviteCode,
    logoArray: badges.map(({ logoBg }) => logoBg),
    certTypeList: badges.map(({ certType }) => certType),
  })
}
