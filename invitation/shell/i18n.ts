import { createMessages, type MessageKey } from '../../common/i18n/createMessages'
import type { Messages } from '../locales/messages'

export type Key = MessageKey<Messages>

const chinese = () => import('../locales/zh')

export const { i18n, t, language, setLanguage, ready } = createMessages<Messages>({
  tables: {
    en: () => import('../locales/en'),
    zh: chinese,
    'zh-TW': chinese,
    es: () => import('../locales/es'),
    ms: () => import('../locales/ms'),
  },
  startLanguage: 'en',
})
