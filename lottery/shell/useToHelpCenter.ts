import { helpAddress } from '#common/host/helpAddress'
import { openUrl } from './host'
import { language } from './i18n'

/** The help articles, by the initials of their Chinese names. */
const PAGES = {
  /** SY = 首页, the home page */
  SY: 'lucky-square',
  /** JQ = 奖券, the ticket lottery */
  JQ: 'lucky-square-lucky-ticket',
  /** ND = 扭蛋, gacha */
  ND: 'lucky-square-lucky-gacha',
}

export function useToHelpCenter() {
  return {
    goToHelpCenter: (key: keyof typeof PAGES) => openUrl(helpAddress(language(), PAGES[key])),
  }
}
