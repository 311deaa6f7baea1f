import { helpAddress } from '#common'
import { host, openUrl } from '#shell/host'
import { language } from '#shell/i18n'

export const inviteLinkOf = (code: string) =>
  `${import.meta.env.VITE_SHARE_SITE}/?channelCode=Yaro&type=1002&id=${encodeURIComponent(code)}&i18n=${language()}`

export const openRebateHelp = () => openUrl(helpAddress(language(), 'invite-commission-rebate'))

/** Opens the host's poster with the user's QR code. The digit after the code tells the host which poster to show. */
export const openQrPoster = (code: string) => host.tell('invitationPoster', `${code}&1`)
export const openSharePoster = (code: string) => host.tell('invitationPoster', `${code}&2`)
