import { helpAddress } from '#common/host/helpAddress'
import { openUrl } from './host'
import { language } from './i18n'

const PAGES = {
  /** home page */
  SY: 'lucky-square',
  /** ticket lottery */
  JQ: 'lucky-square-lucky-ticket',
  /** gacha */
  ND: 'lucky-square-lucky-gacha',
}

export function useToHelpCenter() {
  return {
    goToHelpCenter: (key: keyof typeof PAGES) => openUrl(helpAddress(language(), PAGES[key])),
  }
}
