import { ofUser } from '#common/session'
import { isAnyChinese } from '#shell/format'
import { host } from '#shell/host'
import { userStore } from '#shell/userStore'
import type { UserCert } from './requests'

/** The colour of the showcase in which badges stand, where it meets the header. */
export const NIGHT = '#141a3c'

export const nameOf = (badge?: UserCert, chinese = isAnyChinese()) =>
  (chinese ? badge?.certName : badge?.certNameEn) ?? ''

export const pictureOf = (badge?: UserCert) => badge?.logoBg || badge?.logo

/** An invitation without the user's code would reward nobody, so it waits for the host to tell who the user is. */
export const canInvite = () => Boolean(ofUser('uid'))

/** Has the host share the user's invitation, adorned with these badges. */
export function inviteWith(badges: UserCert[]) {
  host.tell('badgeShareByInviteCode', {
    inviteCode: userStore().userInfo.inviteCode,
    logoArray: badges.map(({ logoBg }) => logoBg),
    certTypeList: badges.map(({ certType }) => certType),
  })
}
