import { createMessages, type MessageKey } from '../../common/i18n/createMessages'
import { readStored } from '../../common/storage'
import type { Messages } from '../locales/messages'

export type Key = MessageKey<Messages>

export const { i18n, t, language, setLanguage, ready } = createMessages<Messages>({
  tables: {
    en: () => import('../locales/en'),
    zh: () => import('../locales/zh'),
    es: () => import('../locales/es'),
    ms: () => import('../locales/ms'),
  },
  startLanguage: readStored('i18n') || 'en',
})
