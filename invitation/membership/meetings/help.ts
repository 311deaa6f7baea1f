/*
 * Opens the help pages for meetings, in Chinese or else in English.
 */
import { helpAddress } from '#common'
import { isAnyChinese } from '#shell/format'
import { openUrl } from '#shell/host'

/**
 * The language is read at each call, so a later switch takes effect.
 */
const opener = (page: string) => () => openUrl(helpAddress(isAnyChinese() ? 'zh' : 'en', page))

export const openRules = opener('Meeting-VIP')
export const openAgreement = opener('yaro-Hallmoot')
export const openPrivacy = opener('privacy-agreements')
