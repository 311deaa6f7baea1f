import { helpAddress } from '#common/host/helpAddress'
import { openUrl } from './host'
import { language } from './i18n'

const PAGES = {
  /** the lucky square */
  SY: 'lucky-square',
  /** the ticket lottery */
  JQ: 'lucky-square-lucky-ticket',
  /** the gacha */
  ND: 'lucky-square-lucky-gacha',
}

export function useToHelpCenter() {
  return {
    goToHelpCenter: (key: keyof typeof PAGES) => openUrl(helpAddress(language(), PAGES[key])),
  }
}
