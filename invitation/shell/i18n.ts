/*
 * Binds the shared translation functions to this app's texts, so that keys are type-checked,
 * starting in English.
 */
import { createMessages, type MessageKey } from '#common/i18n/createMessages'
import type { Messages } from '../locales/messages'
import { tables } from '../locales/tables'

export type Key = MessageKey<Messages>

export const { i18n, t, joined, aboutCoin, language, hasTexts, setLanguage, ready } = createMessages<Messages>({
  tables,
  startLanguage: 'en',
})
